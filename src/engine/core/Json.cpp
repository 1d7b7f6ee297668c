#include "engine/core/Json.h"

#include "engine/core/Base64.h"
#include "engine/core/Log.h"

#include <cmath>
#include <limits>

namespace engine {

FIELDS(Record, Described)

const Json* FindMember(const Json& json, std::string_view key)
{
    const Json* similar = nullptr;
    if (json.is_object()) {
        for (const auto& [name, value] : json.get_ref<const Json::object_t&>()) {
            if (name == key)
                return &value;
            if (!similar && EqualIgnoringCase(name, key))
                similar = &value;
        }
    }
    return similar;
}

std::string TextOf(const Json& json, std::string_view key)
{
    std::string text;
    if (const Json* member = FindMember(json, key))
        ReadValue(*member, text);
    return text;
}

void ReadFields(Described& object, const Json& json, const Place& place)
{
    if (detail::IsNothing(json))
        return;
    if (!json.is_object())
        return place.Report("an object was expected");
    const FieldTable& table = object.GetFields();
    const auto read = [&](const Field& field, const std::string& key, const Json& value) {
        field.type->Read(field.In(object), value, { &place, key });
    };
    // Keys that match exactly come first; the others take what is left, ignoring case.
    std::vector<const Field*> taken;
    std::vector<decltype(json.begin())> others;
    for (auto member = json.begin(); member != json.end(); ++member) {
        if (const Field* field = table.FindExactly(member.key())) {
            read(*field, member.key(), *member);
            taken.push_back(field);
        } else {
            others.push_back(member);
        }
    }
    if (taken.size() < table.All().size()) {
        for (const auto& member : others) {
            const Field* field = table.Find(member.key());
            if (field && std::find(taken.begin(), taken.end(), field) == taken.end())
                read(*field, member.key(), *member);
        }
    }
    object.AfterRead();
}

void WriteFields(const Described& object, Json& json)
{
    json = Json::object();
    for (const Field& field : object.GetFields().All())
        field.type->Write(field.In(object), json[std::string(field.name)]);
}

static std::string Print(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

std::string ToJson(const Described& object)
{
    Json json;
    WriteFields(object, json);
    return Print(json);
}

std::string ToJson(const FieldType& type, const void* value)
{
    Json json;
    type.Write(value, json);
    return Print(json);
}

bool FromJson(Described& object, std::string_view text, std::string_view file)
{
    const Place top { nullptr, file };
    detail::ReadObject(object, text, top);
    return !top.problems;
}

// ---- Values

bool ReadValue(const Json& json, std::string& value)
{
    switch (json.type()) {
    case Json::value_t::string:
        value = json.get_ref<const std::string&>();
        return true;
    case Json::value_t::null:
        value.clear();
        return true;
    case Json::value_t::boolean:
        value = ToText(json.get<bool>());
        return true;
    case Json::value_t::number_integer:
    case Json::value_t::number_unsigned:
    case Json::value_t::number_float:
        value = json.dump();
        return true;
    default:
        return false;
    }
}
void WriteValue(const std::string& value, Json& json) { json = value; }

bool ReadValue(const Json& json, bool& value)
{
    if (json.is_number())
        return value = json.get<double>() != 0, true;
    if (json.is_string())
        return json.get_ref<const std::string&>().empty() || ParseValue(json.get_ref<const std::string&>(), value);
    return json.is_null() || (json.is_boolean() && (value = json.get<bool>(), true));
}
void WriteValue(const bool& value, Json& json) { json = value; }

// An absent value, null or an empty text, keeps the default.
template<class T>
static bool ReadNumber(const Json& json, T& value)
{
    switch (json.type()) {
    case Json::value_t::null:
        return true;
    case Json::value_t::boolean:
        value = T(json.get<bool>());
        return true;
    case Json::value_t::number_integer:
        if constexpr (std::is_integral_v<T>) {
            if (!std::in_range<T>(json.get<int64_t>()))
                return false;
        }
        value = T(json.get<int64_t>());
        return true;
    case Json::value_t::number_unsigned:
        if constexpr (std::is_integral_v<T>) {
            if (!std::in_range<T>(json.get<uint64_t>()))
                return false;
        }
        value = T(json.get<uint64_t>());
        return true;
    case Json::value_t::number_float:
        break;
    case Json::value_t::string:
        if (Trim(json.get_ref<const std::string&>()).empty() || ParseValue(json.get_ref<const std::string&>(), value))
            return true;
        break;
    default:
        return false;
    }
    // "3.0" and 3.0 for a whole number
    double number = 0;
    if (json.is_string() ? !ParseNumber(json.get_ref<const std::string&>(), number)
                         : (number = json.get<double>(), false))
        return false;
    if constexpr (std::is_integral_v<T>) {
        number = std::nearbyint(number);
        if (!(number >= double(std::numeric_limits<T>::min())
                && number < std::ldexp(1.0, std::numeric_limits<T>::digits)))
            return false;
    } else if (!std::isfinite(T(number))) {
        return false;
    }
    value = T(number);
    return true;
}

#define NUMBER(T)                                                                                                      \
    bool ReadValue(const Json& json, T& value) { return ReadNumber(json, value); }                                     \
    void WriteValue(const T& value, Json& json) { json = value; }
NUMBER(uint8_t)
NUMBER(short)
NUMBER(int)
NUMBER(unsigned)
NUMBER(long)
NUMBER(unsigned long)
NUMBER(long long)
NUMBER(unsigned long long)
NUMBER(double)
#undef NUMBER

bool ReadValue(const Json& json, float& value) { return ReadNumber(json, value); }
void WriteValue(const float& value, Json& json)
{
    // Through its shortest text, so that 0.1f is written as 0.1.
    double number = value;
    ParseNumber(PrintNumber(value), number);
    json = number;
}

// Points and colours travel as their text form.
#define TEXT_FORM(T)                                                                                                   \
    bool ReadValue(const Json& json, T& value)                                                                         \
    {                                                                                                                  \
        return json.is_null() || (json.is_string() && ParseValue(json.get_ref<const std::string&>(), value));          \
    }                                                                                                                  \
    void WriteValue(const T& value, Json& json) { json = PrintValue(value); }
TEXT_FORM(Vec2)
TEXT_FORM(Vec3)
TEXT_FORM(Margins)
TEXT_FORM(Colour)
#undef TEXT_FORM

bool ReadValue(const Json& json, JsonText& value)
{
    value.text = Print(json);
    return true;
}
void WriteValue(const JsonText& value, Json& json)
{
    json = Json::parse(value.text, nullptr, false);
    if (json.is_discarded())
        json = value.text;
}

bool ReadValue(const Json& json, Bytes& value)
{
    value.clear();
    return json.is_null() || (json.is_string() && FromBase64(json.get_ref<const std::string&>(), value));
}
void WriteValue(const Bytes& value, Json& json) { json = ToBase64(value); }

namespace detail {

bool ReadObject(Described& object, std::string_view text, const Place& top)
{
    const std::optional<Json> json = ParseJson(text, top);
    if (json)
        ReadFields(object, *json, top);
    return json && json->is_object();
}

bool IsNull(const Json& json) { return json.is_null(); }
bool IsNothing(const Json& json)
{
    return json.is_null() || (json.is_string() && json.get_ref<const std::string&>().empty());
}
bool IsList(const Json& json) { return json.is_array(); }
bool IsObject(const Json& json) { return json.is_object(); }
size_t SizeOf(const Json& json) { return json.size(); }
const Json& ItemAt(const Json& json, size_t index)
{
    return json.is_array() ? json[index] : json.get_ref<const Json::object_t&>().begin()[index].second;
}
std::string_view KeyAt(const Json& json, size_t index)
{
    return json.get_ref<const Json::object_t&>().begin()[index].first;
}
void MakeList(Json& json) { json = Json::array(); }
void MakeObject(Json& json) { json = Json::object(); }
Json& AddItem(Json& json) { return json.emplace_back(); }
Json& AddMember(Json& json, const std::string& key)
{
    return json.get_ref<Json::object_t&>().emplace_back(key, nullptr).second; // no key comes twice
}

bool ReadEnum(const Json& json, const EnumNames& names, int64_t& value)
{
    if (json.is_string())
        return names.Find(json.get_ref<const std::string&>(), value);
    return json.is_number() && ReadValue(json, value);
}

}

}
