#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

static constexpr char32_t unknown = 0xFFFD;

// The character that starts at the position, which moves behind it.
static char32_t Next(std::string_view text, size_t& position)
{
    const auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
    const uint8_t first = byte(position++);
    if (first < 0x80)
        return first;
    const int more = first >= 0xF0 && first < 0xF5 ? 3
        : first >= 0xE0 && first < 0xF0            ? 2
        : first >= 0xC2 && first < 0xE0            ? 1
                                                   : 0;
    if (!more)
        return unknown;
    char32_t character = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        if ((byte(position + i) & 0xC0) != 0x80)
            return unknown;
        character = character << 6 | (byte(position + i) & 0x3F);
    }
    static constexpr char32_t least[] = { 0, 0x80, 0x800, 0x10000 };
    if (character < least[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000))
        return unknown;
    position += more;
    return character;
}

static void Append(std::string& text, char32_t c)
{
    if (c < 0x80) {
        text += char(c);
    } else if (c < 0x800) {
        text += { char(0xC0 | c >> 6), char(0x80 | (c & 0x3F)) };
    } else if (c < 0x10000) {
        text += { char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 0x3F)), char(0x80 | (c & 0x3F)) };
    } else {
        text += { char(0xF0 | c >> 18), char(0x80 | (c >> 12 & 0x3F)), char(0x80 | (c >> 6 & 0x3F)),
            char(0x80 | (c & 0x3F)) };
    }
}

std::u16string ToUnits(std::string_view text)
{
    std::u16string units;
    units.reserve(text.size());
    for (size_t i = 0; i < text.size();) {
        const char32_t c = Next(text, i);
        if (c < 0x10000)
            units += char16_t(c);
        else
            units += { char16_t(0xD800 + ((c - 0x10000) >> 10)), char16_t(0xDC00 + ((c - 0x10000) & 0x3FF)) };
    }
    return units;
}

std::string FromUnits(std::u16string_view units)
{
    std::string text;
    text.reserve(units.size());
    for (size_t i = 0; i < units.size(); ++i) {
        const char16_t unit = units[i];
        const bool high = unit >= 0xD800 && unit < 0xDC00;
        if (high && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000)
            Append(text, 0x10000 + ((unit - 0xD800) << 10) + (units[++i] - 0xDC00));
        else
            Append(text, unit >= 0xD800 && unit < 0xE000 ? unknown : unit);
    }
    return text;
}

size_t Length(std::string_view text)
{
    size_t length = 0;
    for (size_t i = 0; i < text.size();)
        length += Next(text, i) < 0x10000 ? 1 : 2;
    return length;
}

char16_t UnitAt(std::string_view text, size_t index) { return ToUnits(text).at(index); }

std::string Cut(std::string_view text, size_t start, size_t count)
{
    const std::u16string units = ToUnits(text);
    // A place within a character stands for its start, so what follows begins where this ends.
    const auto place = [&](size_t unit) {
        return unit < units.size() ? unit - (units[unit] >= 0xDC00 && units[unit] < 0xE000) : units.size();
    };
    const size_t from = place(start), to = place(count < units.size() - from ? start + count : units.size());
    return FromUnits(std::u16string_view(units).substr(from, to - from));
}

std::u32string ToCharacters(std::string_view text)
{
    std::u32string characters;
    for (size_t i = 0; i < text.size();)
        characters += Next(text, i);
    return characters;
}

std::string FromCharacter(char32_t character)
{
    std::string text;
    Append(text, character);
    return text;
}

static char LowerOf(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }

std::string Lower(std::string_view text)
{
    std::string result(text);
    std::transform(result.begin(), result.end(), result.begin(), LowerOf);
    return result;
}

bool EqualIgnoringCase(std::string_view a, std::string_view b)
{
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return LowerOf(x) == LowerOf(y); });
}

bool Contains(std::string_view source, std::string_view value, Case comparisonType)
{
    return comparisonType == Case::Ignored ? Contains(Lower(source), Lower(value)) : source.find(value) != source.npos;
}

static constexpr std::string_view spaces = " \t\r\n\f\v";

std::string_view Trim(std::string_view text)
{
    const size_t first = text.find_first_not_of(spaces);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(spaces) - first + 1);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator)
{
    std::vector<std::string> parts;
    for (size_t start = 0;;) {
        const size_t end = separator.empty() ? text.npos : text.find(separator, start);
        parts.emplace_back(text.substr(start, end - start));
        if (end == text.npos)
            return parts;
        start = end + separator.size();
    }
}

std::vector<std::string> SplitAtSpaces(std::string_view text)
{
    std::vector<std::string> parts;
    for (size_t end = 0;;) {
        const size_t start = text.find_first_not_of(spaces, end);
        if (start == text.npos)
            return parts;
        end = std::min(text.find_first_of(spaces, start), text.size());
        parts.emplace_back(text.substr(start, end - start));
    }
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator)
{
    std::string text;
    for (const std::string& part : parts) {
        if (&part != &parts.front())
            text += separator;
        text += part;
    }
    return text;
}

std::string JoinFilled(std::vector<std::string> parts, std::string_view separator)
{
    std::erase(parts, "");
    return Join(parts, separator);
}

std::string Replace(std::string_view text, std::string_view what, std::string_view by)
{
    return what.empty() ? std::string(text) : Join(Split(text, what), by);
}

template<class T>
static bool ParseWhole(std::string_view text, T& value)
{
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    T parsed;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), parsed);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(parsed))
        return false;
    value = parsed;
    return true;
}

bool ParseNumber(std::string_view text, int64_t& value) { return ParseWhole(text, value); }
bool ParseNumber(std::string_view text, uint64_t& value) { return ParseWhole(text, value); }
bool ParseNumber(std::string_view text, double& value) { return ParseWhole(text, value); }

template<class T, class... How>
static std::string Print(T value, How... how)
{
    char buffer[400]; // the largest number has 309 digits
    return { buffer, std::to_chars(buffer, buffer + sizeof buffer, value, how...).ptr };
}

std::string PrintNumber(double value) { return Print(value); }
std::string PrintNumber(float value) { return Print(value); }
std::string PrintFixed(double value, int decimals) { return Print(value, std::chars_format::fixed, decimals); }

std::string FormatList(std::string_view pattern, const std::vector<std::string>& arguments)
{
    std::string text;
    for (size_t i = 0; i < pattern.size(); ++i) {
        const size_t end = pattern[i] == '{' ? pattern.find('}', i) : pattern.npos;
        uint64_t index;
        if (end != pattern.npos && ParseNumber(pattern.substr(i + 1, end - i - 1), index) && index < arguments.size()) {
            text += arguments[index];
            i = end;
        } else {
            text += pattern[i];
        }
    }
    return text;
}

}
