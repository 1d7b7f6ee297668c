/*
 * Reads the text of an enumeration's list into pairs of name and value, kept in the order written,
 * and looks them up in both directions.
 */
#include "engine/core/Enum.h"

#include "engine/core/Text.h"

namespace engine {

EnumNames::EnumNames(std::string_view list)
{
    int64_t next = 0;
    for (const std::string& entry : Split(list, ",")) {
        const std::vector<std::string> parts = Split(entry, "=");
        if (Trim(parts[0]).empty()) // a comma after the last one
            continue;
        if (parts.size() > 1)
            ParseNumber(parts[1], next);
        // Counts on from the last value as C++ does: "Calm, Glad = 4, Sad" gives 0, 4 and 5.
        values.emplace_back(Trim(parts[0]), next++);
    }
}

std::string EnumNames::NameOf(int64_t value) const
{
    for (const auto& [name, number] : values) {
        if (number == value)
            return name;
    }
    return ToText(value);
}

bool EnumNames::Find(std::string_view text, int64_t& value) const
{
    text = Trim(text);
    // Exact names go first, so that two names that differ only in case can both be found.
    for (const auto& [name, number] : values) {
        if (name == text)
            return value = number, true;
    }
    for (const auto& [name, number] : values) {
        if (EqualIgnoringCase(name, text))
            return value = number, true;
    }
    return ParseNumber(text, value);
}

}
