/*
 * Converts between Unix milliseconds and a DateTime that holds local wall-clock time, counts days
 * and months on it, and spells numbers in English. GetLocalDateTime and GetTimeStamp are each
 * other's inverse through the time zone of the system. The day and month methods see only the
 * wall-clock value, so both dates have to be from the same zone. The two spellings share
 * BelowHundred but group and join their words differently.
 */
#include "foundation/utils/DateTimeUtil.h"

#include "engine/core/Clock.h"
#include "engine/core/Text.h"

#include <ctime>
#include <stdexcept>

namespace QuillbayTemplate {

using namespace engine;
using namespace std::chrono;

// ---- Dates

DateTimeUtil::DateTime DateTimeUtil::Now() { return GetLocalDateTime(Clock::UnixMilliseconds()); }
int64_t DateTimeUtil::GetCurrentMillisecondsInUTC() { return Clock::UnixMilliseconds(); }
int64_t DateTimeUtil::GetCurrentSecondsInUTC() { return Clock::UnixMilliseconds() / 1000; }

static year_month_day Day(DateTimeUtil::DateTime date) { return year_month_day(floor<days>(date)); }

DateTimeUtil::DateTime DateTimeUtil::GetLocalDateTime(int64_t timeStamp)
{
    // Rounds down rather than towards zero, so -1 ms falls in second -1. The offset is the one
    // valid at that moment: time stamp 0 becomes 08:00 in a zone eight hours ahead.
    const std::time_t time = floor<seconds>(milliseconds(timeStamp)).count();
    std::tm local {};
    localtime_r(&time, &local);
    return DateTime(milliseconds(timeStamp) + seconds(local.tm_gmtoff));
}

int64_t DateTimeUtil::GetTimeStamp(DateTime dateTime)
{
    const year_month_day day = Day(dateTime);
    const milliseconds inDay = dateTime - floor<days>(dateTime);
    std::tm local {};
    local.tm_year = int(day.year()) - 1900;
    local.tm_mon = int(unsigned(day.month())) - 1;
    local.tm_mday = int(unsigned(day.day()));
    // The whole time of day goes in as seconds, 3600 for one o'clock, and mktime carries it over
    // into hours and minutes. It knows no milliseconds, so they are added again at the end.
    local.tm_sec = int(floor<seconds>(inDay).count());
    local.tm_isdst = -1; // as the calendar says
    return int64_t(std::mktime(&local)) * 1000 + inDay.count() % 1000;
}

int DateTimeUtil::GetDaysInMonth(DateTime date)
{
    const year_month_day day = Day(date);
    return int(unsigned((day.year() / day.month() / last).day()));
}

int DateTimeUtil::CalcDiffDay(DateTime begin, DateTime end)
{
    // Counts midnights, not spans of 24 hours: 23:59 to 00:01 is 1. It is negative when end lies
    // on an earlier day.
    return int((floor<days>(end) - floor<days>(begin)).count());
}

int DateTimeUtil::CalcDiffMonth(DateTime begin, DateTime end)
{
    const year_month_day from = Day(begin), to = Day(end);
    // Days are left out, so 31 January to 1 February is 1.
    return int((to.year() / to.month() - from.year() / from.month()).count());
}

DateTimeUtil::DateTime DateTimeUtil::SetDay(DateTime dt, int day)
{
    // A day past the end of the month becomes its last one, 31 in April giving the 30th. The time
    // of day stays.
    return dt + days(std::min(day, GetDaysInMonth(dt)) - int(unsigned(Day(dt).day())));
}

// ---- Numbers

static std::string BelowHundred(int number)
{
    // The number indexes these tables, so it has to be from 0 to 99.
    static const char* const few[] = { "zero", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine",
        "ten", "eleven", "twelve", "thirteen", "fourteen", "fifteen", "sixteen", "seventeen", "eighteen", "nineteen" };
    static const char* const tens[]
        = { "", "", "twenty", "thirty", "forty", "fifty", "sixty", "seventy", "eighty", "ninety" };
    if (number < 20)
        return few[number];
    return number % 10 ? Format("{0} {1}", tens[number / 10], few[number % 10]) : tens[number / 10];
}

std::string NumUtil::analyze(int64_t num) { return analyze(ToText(num)); }

std::string NumUtil::analyze(const std::string& num)
{
    // A text without a single digit gets an answer in words, but one with digits that still does
    // not parse throws.
    if (num.find_first_of("0123456789") == num.npos)
        return num + " is not number";
    uint64_t value;
    if (!ParseNumber(num, value))
        throw std::invalid_argument(num + " is not number");
    if (value >= 1'000'000'000)
        return "too big";
    std::vector<std::string> words;
    // Takes three digits at a time from the top and skips groups of zero. 1234005 gives "one
    // million two hundred and thirty four thousand five".
    for (const auto& [size, unit] : { std::pair(1'000'000, "million"), { 1000, "thousand" }, { 1, "" } }) {
        const int group = int(value / size % 1000);
        if (group >= 100)
            words.insert(words.end(), { BelowHundred(group / 100), "hundred" });
        if (group >= 100 && group % 100)
            words.push_back("and");
        if (group % 100)
            words.push_back(BelowHundred(group % 100));
        if (group && size > 1)
            words.push_back(unit);
    }
    return words.empty() ? "zero" : Join(words, " ");
}

std::string NumUtil::NumberToEnglishString(int number)
{
    for (const auto& [size, unit] :
        { std::pair(1'000'000'000, "billion"), { 1'000'000, "million" }, { 1000, "thousand" }, { 100, "hundred" } }) {
        // The largest unit that fits splits the number, and both parts are spelled by the same
        // method. 1234 gives "one thousand and two hundred and thirty four". A negative number
        // fits no unit and ends as an empty text.
        if (number < size)
            continue;
        const std::string head = Format("{0} {1}", NumberToEnglishString(number / size), unit);
        return number % size ? Format("{0} and {1}", head, NumberToEnglishString(number % size)) : head;
    }
    return number < 0 ? "" : BelowHundred(number);
}

}
