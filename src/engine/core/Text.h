#pragma once
#include <charconv>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Text is UTF-8. Whatever the rules count, cut or number goes by 16-bit units, as the servers and the other players
// do: a character beyond U+FFFF counts as two.
namespace engine {

std::u16string ToUnits(std::string_view text); // invalid bytes become U+FFFD
std::string FromUnits(std::u16string_view units); // half a surrogate pair becomes U+FFFD

size_t Length(std::string_view text);
char16_t UnitAt(std::string_view text, size_t index); // throws past the end
std::string Cut(std::string_view text, size_t start, size_t count = std::string::npos); // as much as there is

std::u32string ToCharacters(std::string_view text);
std::string FromCharacter(char32_t character);

// Letters of plain Latin only, as names and keys have them.
std::string Lower(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);
enum class Case { Matters, Ignored };
bool Contains(std::string_view source, std::string_view value, Case comparisonType = Case::Matters);

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::vector<std::string> SplitAtSpaces(std::string_view text);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string JoinFilled(std::vector<std::string> parts, std::string_view separator); // without those that are empty
std::string Replace(std::string_view text, std::string_view what, std::string_view by);

// Numbers are finite and never follow the locale. The whole text must be the number, but for spaces around it.
bool ParseNumber(std::string_view text, int64_t& value);
bool ParseNumber(std::string_view text, uint64_t& value);
bool ParseNumber(std::string_view text, double& value);
std::string PrintNumber(double value); // the shortest that reads back
std::string PrintNumber(float value);
std::string PrintFixed(double value, int decimals); // "0.00"

inline const std::string& ToText(const std::string& value) { return value; }
inline std::string ToText(std::string_view value) { return std::string(value); }
inline std::string ToText(const char* value) { return value; }
inline std::string ToText(bool value) { return value ? "True" : "False"; }
inline std::string ToText(double value) { return PrintNumber(value); }
inline std::string ToText(float value) { return PrintNumber(value); }
template<class T>
    requires std::is_integral_v<T>
std::string ToText(T value)
{
    char buffer[24];
    return { buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr };
}
template<class E>
    requires requires(E value) { NamesOf(value); } // a NAMED_ENUM
std::string ToText(E value)
{
    return NamesOf(value).NameOf(int64_t(value));
}

// "{0}" and its like are replaced by the arguments; what names none stays.
std::string FormatList(std::string_view pattern, const std::vector<std::string>& arguments);
template<class... Args>
std::string Format(std::string_view pattern, const Args&... args)
{
    return FormatList(pattern, { ToText(args)... });
}

}
