#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// An enumeration that knows its names: NAMED_ENUM(Mood, Calm, Glad = 4, Sad)
#define NAMED_ENUM(Name, ...)                                                                                          \
    enum class Name : int { __VA_ARGS__ };                                                                             \
    inline const engine::EnumNames& NamesOf(Name)                                                                      \
    {                                                                                                                  \
        static const engine::EnumNames names(#__VA_ARGS__);                                                            \
        return names;                                                                                                  \
    }

namespace engine {

class EnumNames {
public:
    explicit EnumNames(std::string_view list); // as the enumeration writes it, values as plain numbers

    std::string NameOf(int64_t value) const; // the number when it has no name
    bool Find(std::string_view text, int64_t& value) const; // a name, as written or ignoring case, or a number

    const std::vector<std::pair<std::string, int64_t>>& All() const { return values; }

private:
    std::vector<std::pair<std::string, int64_t>> values;
};

template<class E>
bool ParseEnum(std::string_view text, E& value)
{
    int64_t number;
    if (!NamesOf(E()).Find(text, number))
        return false;
    value = E(number);
    return true;
}

}
