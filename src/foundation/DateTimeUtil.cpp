#include "foundation/DateTimeUtil.h"

#include "engine/core/Clock.h"
#include "engine/net/Address.h"

#include <cstring>
#include <ctime>
#include <stdexcept>

namespace QuillbayTemplate {

using namespace engine;
using namespace std::chrono;

DateTimeUtil::DateTime DateTimeUtil::Now() { return GetLocalDateTime(Clock::UnixMilliseconds()); }
int64_t DateTimeUtil::GetCurrentMillisecondsInUTC() { return Clock::UnixMilliseconds(); }
int64_t DateTimeUtil::GetCurrentSecondsInUTC() { return Clock::UnixMilliseconds() / 1000; }

static year_month_day Day(DateTimeUtil::DateTime date) { return year_month_day(floor<days>(date)); }

DateTimeUtil::DateTime DateTimeUtil::GetLocalDateTime(int64_t timeStamp)
{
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
    return int((floor<days>(end) - floor<days>(begin)).count());
}

int DateTimeUtil::CalcDiffMonth(DateTime begin, DateTime end)
{
    const year_month_day from = Day(begin), to = Day(end);
    return int((to.year() / to.month() - from.year() / from.month()).count());
}

DateTimeUtil::DateTime DateTimeUtil::SetDay(DateTime dt, int day)
{
    return dt + days(std::min(day, GetDaysInMonth(dt)) - int(unsigned(Day(dt).day())));
}

int64_t Utils::GetMillionSeconds() { return Clock::UnixMilliseconds(); }

std::string Utils::ToGMTString(std::chrono::system_clock::time_point dt)
{
    return HttpDate(std::chrono::system_clock::to_time_t(dt));
}

std::string Utils::ToIsoString(system_clock::time_point time)
{
    const std::time_t seconds = system_clock::to_time_t(time);
    std::tm local {};
    localtime_r(&seconds, &local);
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S%z", &local);
    return std::string(text).insert(22, ":");
}

bool Utils::ParseIsoString(const std::string& text, system_clock::time_point& time)
{
    std::tm read {};
    const char* rest = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &read);
    if (!rest)
        return false;
    if (*rest == '.')
        rest += 1 + std::strspn(rest + 1, "0123456789");
    std::tm zone {};
    read.tm_isdst = -1; // as the calendar says
    time = system_clock::from_time_t(strptime(rest, "%z", &zone) ? timegm(&read) - zone.tm_gmtoff : std::mktime(&read));
    return true;
}

}
