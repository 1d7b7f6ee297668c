/*
 * Spells whole numbers in two styles. analyze works on decimal text, in groups of three digits,
 * and says "and" only inside a group; NumberToEnglishString splits off the largest unit and calls
 * itself for both sides. So 1234 becomes "one thousand two hundred and thirty four" in the first
 * and "one thousand and two hundred and thirty four" in the second.
 */
#include "foundation/NumUtil.h"

#include "engine/core/Text.h"

#include <stdexcept>

namespace QuillbayTemplate {

using namespace engine;

// Takes 0 to 99 only, since the number indexes the tables directly.
static std::string BelowHundred(int number)
{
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
    // Text without a digit, even an empty one, gets this message as its result; digits mixed with
    // anything else throw, and so does a negative number because of its sign.
    if (num.find_first_of("0123456789") == num.npos)
        return num + " is not number";
    if (num.find_first_not_of("0123456789") != num.npos)
        throw std::invalid_argument(num + " is not number");
    // Leading zeros do not count towards the nine digits. For "000" the search finds nothing, and
    // min keeps substr from throwing.
    const std::string digits = num.substr(std::min(num.find_first_not_of('0'), num.size()));
    if (digits.size() > 9)
        return "too big";
    uint64_t value = 0;
    ParseNumber(digits, value);
    std::vector<std::string> words;
    // 1002030 gives the groups 1, 2 and 30, hence "one million two thousand thirty". A group of 0
    // adds no words, not even its unit.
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
        if (number < size)
            continue;
        const std::string head = Format("{0} {1}", NumberToEnglishString(number / size), unit);
        // Without a remainder the recursion is skipped, or 200 would end in "and zero".
        return number % size ? Format("{0} and {1}", head, NumberToEnglishString(number % size)) : head;
    }
    // A negative number is below every unit and arrives here unsplit.
    return number < 0 ? "" : BelowHundred(number);
}

}
