/*
 * Classifies and filters texts by their characters. The Chinese checks turn the text into UTF-16
 * units and put each to IsChinese, while the others search it with patterns that are built once,
 * on first use.
 */
#include "foundation/Languages.h"

#include "engine/core/Pattern.h"

#include <algorithm>

namespace QuillbayTemplate {

using namespace engine;

// Chinese punctuation such as "，" (U+FF0C) lies outside this range and does not count.
bool Utils::IsChinese(char16_t c) { return c >= 0x4E00 && c <= 0x9FA5; }

bool Utils::CheckIsChinese(std::string_view str)
{
    const std::u16string units = ToUnits(str);
    return std::any_of(units.begin(), units.end(), &IsChinese);
}
bool Utils::CheckAllIsChinese(std::string_view str)
{
    // An empty text passes, as no unit in it fails.
    const std::u16string units = ToUnits(str);
    return std::all_of(units.begin(), units.end(), &IsChinese);
}

bool Utils::CheckIsPinYin(std::string_view str)
{
    // "ni3" passes and "3" does not. Underscores and the empty text pass as well.
    static const Pattern other("[^A-Za-z0-9_]");
    return !other.IsIn(str) && !IsNumberString(str);
}

bool Utils::IsEnglishString(std::string_view objString)
{
    static const Pattern english("^[a-zA-Z]+$");
    return english.IsIn(objString);
}
bool Utils::IsEnglishAndNumberString(std::string_view objString)
{
    static const Pattern english("^[a-zA-Z0-9]+$");
    return english.IsIn(objString);
}
bool Utils::IsNumberString(std::string_view objString)
{
    static const Pattern number("^[0-9]+$");
    return number.IsIn(objString);
}

std::string Utils::GetChineseStr(std::string_view content)
{
    std::u16string units = ToUnits(content);
    std::erase_if(units, [](char16_t c) { return !IsChinese(c); });
    return FromUnits(units);
}

// "中" is U+4E2D and gives "20013".
std::string Utils::GetChineseSvgName(std::string_view word) { return ToText(int(UnitAt(word, Length(word) - 1))); }

std::string Utils::InItsOwnMarks(std::string_view text, std::string_view sentence)
{
    static const Pattern letter("[A-Za-z]");
    // A part without letters, such as "，" alone, can still be recognised as English by its
    // sentence.
    const std::string_view whole = sentence.empty() ? text : sentence;
    return letter.IsIn(whole) && !CheckIsChinese(whole) ? Replace(text, "，", ",") : std::string(text);
}

std::string Utils::ReplacePoint(std::string_view option) { return Replace(option, ",", "，"); }

}
