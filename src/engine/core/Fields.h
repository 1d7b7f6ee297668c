#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Geometry.h"
#include "engine/core/List.h"
#include "engine/core/Shared.h"
#include "engine/core/Text.h"

#include <nlohmann/json_fwd.hpp>

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>
#include <vector>

// One table of fields a class: JSON, templates, copies and creation by name all live on it.
//
//     struct OptionData : Record {            // OptionData.h
//         HAS_FIELDS
//         std::string Text;
//         bool IsAnswer = false;
//     };
//     FIELDS(OptionData, Record, Text, IsAnswer)   // OptionData.cpp
//
// A member function in the list, &Screen::OnStartBtn, can be bound by templates. A final underscore is no part of a
// field's name: default_ is "default".
#define HAS_FIELDS                                                                                                     \
public:                                                                                                                \
    static const engine::Class& ThisClass();                                                                           \
    const engine::Class& GetClass() const override;                                                                    \
    const engine::FieldTable& GetFields() const override;                                                              \
    void DescribeTo(engine::FieldTable& table) const;                                                                  \
    friend struct engine::ClassMaker;

#define FIELDS(C, BaseClass, ...)                                                                                      \
    const engine::Class& C::ThisClass()                                                                                \
    {                                                                                                                  \
        static const engine::Class entry = engine::ClassMaker::Make<C, BaseClass>();                                   \
        return entry;                                                                                                  \
    }                                                                                                                  \
    const engine::Class& C::GetClass() const { return ThisClass(); }                                                   \
    const engine::FieldTable& C::GetFields() const                                                                     \
    {                                                                                                                  \
        static const engine::FieldTable table = [this] {                                                               \
            engine::FieldTable made;                                                                                   \
            DescribeTo(made);                                                                                          \
            return made;                                                                                               \
        }();                                                                                                           \
        return table;                                                                                                  \
    }                                                                                                                  \
    void C::DescribeTo(engine::FieldTable& table) const                                                                \
    {                                                                                                                  \
        BaseClass::DescribeTo(table);                                                                                  \
        __VA_OPT__(table.Add(this, #__VA_ARGS__, __VA_ARGS__);)                                                        \
    }                                                                                                                  \
    [[maybe_unused]] static const bool FIELDS_JOIN(registered, __COUNTER__) = engine::Class::Register(C::ThisClass());
#define FIELDS_JOIN(a, b) FIELDS_JOIN_(a, b)

// Other names under which a class is found, for kinds of it that add nothing: ALSO_NAMED(SingleLogic, EvaSingleLogic).
#define ALSO_NAMED(C, ...)                                                                                             \
    [[maybe_unused]] static const bool FIELDS_JOIN(named, __COUNTER__)                                                 \
        = engine::Class::AlsoNamed(C::ThisClass(), #__VA_ARGS__);
#define FIELDS_JOIN_(a, b) a##b

namespace engine {

using Json = nlohmann::ordered_json;

class Class;
class Described;
class FieldTable;
class Object;
struct ClassMaker;

// Records of one kind whose members JSON keeps side by side, numbered from 1: a Numbered<Slot, 2> with the fields Text
// and Sound is "Text1", "Sound1", "Text2", "Sound2".
template<class T, size_t N>
struct Numbered : std::array<T, N> { };

// Where a value stands in a document, for log lines.
struct Place {
    const Place* above = nullptr;
    std::string_view name;
    size_t index = 0; // used when there is no name
    mutable size_t problems = 0; // counted at the top

    void Report(std::string_view problem) const;
    std::string Path() const;
    const Place& Top() const { return above ? above->Top() : *this; }
};

// Finds what a template's text refers to.
class Resolver {
public:
    using Accept = Object* (*)(Object*); // the object itself or one beside it, of the wanted kind, else null
    virtual Object* FindInside(std::string_view path, Accept accept) const = 0;
    virtual Object* FindAsset(std::string_view path, const std::type_info& kind) const = 0; // logs a missing one
    // Fills a callback of this signature with an operation that some class lists with its fields.
    virtual bool FindOperation(std::string_view name, const std::type_info& signature, void* callback) const = 0;

protected:
    ~Resolver() = default;
};

// While a tree is cloned: the copy of each of its objects; null for objects outside.
using CopyOf = Object* (*)(const Object*);

class FieldType {
public:
    virtual void Read(void* value, const Json& json, const Place& place) const = 0;
    virtual void Write(const void* value, Json& json) const = 0;
    virtual bool Parse(void* value, std::string_view text, const Resolver* resolver) const = 0;
    virtual std::string Print(const void* value) const = 0;
    virtual void Copy(void* to, const void* from) const = 0;
    // Points references into a cloned tree at the copies.
    virtual void Repoint(void*, CopyOf) const { }
    virtual void FindRecords(void*, std::vector<Described*>&) const { } // that a value is, or holds
    virtual const std::type_info& Type() const = 0;
    virtual const FieldType* Element() const { return nullptr; }

protected:
    ~FieldType() = default;
};

template<class T>
const FieldType& TypeOf();

struct Field {
    std::string_view name;
    size_t offset;
    const FieldType* type;

    void* In(Described& owner) const { return reinterpret_cast<char*>(&owner) + offset; }
    const void* In(const Described& owner) const { return reinterpret_cast<const char*>(&owner) + offset; }
};

// A member function that templates can bind to events.
struct Operation {
    std::string_view name;
    const std::type_info* signature;
    std::function<void(Object& target, void* callback)> bind;
};

class FieldTable {
public:
    template<class C, class... Members>
    void Add(const C* owner, std::string_view names, const Members&... members)
    {
        (AddOne(owner, NextName(names), members), ...);
    }

    std::span<const Field> All() const { return fields; }
    const Field* Find(std::string_view name) const; // as it is written, else ignoring case
    const Field* FindExactly(std::string_view name) const;
    const Operation* FindOperation(std::string_view name) const;

private:
    template<class C, class M>
    void AddOne(const C* owner, std::string_view name, const M& member)
    {
        if constexpr (std::is_member_function_pointer_v<M>) {
            operations.push_back(MakeOperation(*this, name, member)); // Callback.h
        } else {
            AddField({ name, Offset(owner, &member), &TypeOf<M>() });
        }
    }
    template<class C, class T, size_t N>
    void AddOne(const C* owner, std::string_view, const Numbered<T, N>& members)
    {
        for (size_t i = 0; i < N; ++i)
            AddNumbered(members[i], Offset(owner, static_cast<const Described*>(&members[i])), i + 1);
    }
    static size_t Offset(const Described* owner, const void* member)
    {
        return size_t(static_cast<const char*>(member) - reinterpret_cast<const char*>(owner));
    }
    void AddNumbered(const Described& member, size_t offset, size_t number);
    static std::string_view NextName(std::string_view& names);
    void AddField(Field field);

    std::vector<Field> fields;
    std::vector<Operation> operations;
    std::unordered_map<std::string_view, size_t> exact;
};

// The register entry of a class.
class Class {
public:
    std::string fullName; // "QuillbayTemplate.SinglePictureUI"
    const Class* base = nullptr;
    Described* (*create)() = nullptr; // null: not by name
    uint32_t hooks = 0; // the ones that it or a base overrides, as ClassMaker counts them

    std::string_view Name() const { return std::string_view(fullName).substr(fullName.rfind('.') + 1); }
    bool IsA(const Class& other) const { return this == &other || (base && base->IsA(other)); }

    // By full name, or by the bare one of the player's own classes.
    static const Class* Find(std::string_view name);
    static bool Register(const Class& entry);
    static bool AlsoNamed(const Class& entry, std::string_view names); // separated by commas

    // Whoever asks for the class of this full name gets the other one, until all are restored.
    static void Replace(const std::string& fullName, const Class& entry);
    static void RestoreReplaced();
};

// What has a field table: records and objects.
class Described {
public:
    virtual ~Described() = default;
    static const Class& ThisClass();
    virtual const Class& GetClass() const { return ThisClass(); }
    virtual const FieldTable& GetFields() const;
    void DescribeTo(FieldTable&) const { }

    // Runs when the fields have been read from JSON: what a class does differently.
    virtual void AfterRead() { }
};

// Lesson data, event parameters, reports: plain structs, held in Shared.
struct Record : Described {
    HAS_FIELDS
};

// Any JSON value, kept as its text.
struct JsonText {
    std::string text = "null";
    bool operator==(const JsonText&) const = default;
};

using Bytes = std::vector<uint8_t>;

// ---- JSON and records

void ReadFields(Described& object, const Json& json, const Place& place);
void WriteFields(const Described& object, Json& json);

std::string ToJson(const Described& object); // compact
std::string ToJson(const FieldType& type, const void* value);
template<class T>
    requires(!std::is_base_of_v<Described, T>)
std::string ToJson(const T& value) // lists, maps: whatever a field may be
{
    return ToJson(TypeOf<T>(), &value);
}
// Problems go to the log with file and place, and the rest is read; false when there was any.
bool FromJson(Described& object, std::string_view text, std::string_view file = "JSON");
// Null for an empty text or "null", and, after one log line, for what is no JSON object at all.
template<class T>
Shared<T> ReadRecord(std::string_view text, std::string_view file = "JSON");

// Names from outside reach registered classes of the wanted kind only; else a log line and null.
Described* CreateByName(std::string_view name, const Class& kind, const Place& place = {});
template<class T>
Shared<T> CreateObject(std::string_view name, const Place& place = {})
{
    return Shared<T>(static_cast<T*>(CreateByName(name, T::ThisClass(), place)));
}
template<class T>
Shared<T> CreateObject(std::string_view name, const Json& json, const Place& place)
{
    Shared<T> record = CreateObject<T>(name, place);
    if (record)
        ReadFields(*record, json, place);
    return record;
}

// ---- What a field may be

// Numbers and texts convert into each other. False leaves the value as it is.
#define FIELDS_PLAIN_TYPES(DO)                                                                                         \
    DO(bool)                                                                                                           \
    DO(uint8_t)                                                                                                        \
    DO(short)                                                                                                          \
    DO(int)                                                                                                            \
    DO(unsigned)                                                                                                       \
    DO(long)                                                                                                           \
    DO(unsigned long)                                                                                                  \
    DO(long long)                                                                                                      \
    DO(unsigned long long)                                                                                             \
    DO(float) DO(double) DO(std::string) DO(Vec2) DO(Vec3) DO(Margins) DO(Colour) DO(JsonText) DO(Bytes)
#define FIELDS_DECLARE(T)                                                                                              \
    bool ReadValue(const Json& json, T& value);                                                                        \
    void WriteValue(const T& value, Json& json);                                                                       \
    bool ParseValue(std::string_view text, T& value);                                                                  \
    std::string PrintValue(const T& value);
FIELDS_PLAIN_TYPES(FIELDS_DECLARE)
#undef FIELDS_DECLARE

namespace detail {

// What the templates below need of the JSON library, so that headers stay without it.
bool IsNull(const Json& json);
bool IsNothing(const Json& json); // null, or the empty text that some servers send for it
bool IsList(const Json& json);
bool IsObject(const Json& json);
size_t SizeOf(const Json& json);
const Json& ItemAt(const Json& json, size_t index);
std::string_view KeyAt(const Json& json, size_t index);
void MakeList(Json& json);
void MakeObject(Json& json);
Json& AddItem(Json& json);
Json& AddMember(Json& json, const std::string& key);
std::vector<std::string_view> SplitList(std::string_view text);
bool ReadEnum(const Json& json, const EnumNames& names, int64_t& value);
bool ReadObject(Described& object, std::string_view text, const Place& top); // false when the text is none

template<class T>
struct TypeBase : FieldType {
    void Copy(void* to, const void* from) const override { *static_cast<T*>(to) = *static_cast<const T*>(from); }
    const std::type_info& Type() const override { return typeid(T); }
    bool Parse(void*, std::string_view, const Resolver*) const override { return false; }
    std::string Print(const void*) const override { return {}; }

protected:
    static T& In(void* value) { return *static_cast<T*>(value); }
    static const T& In(const void* value) { return *static_cast<const T*>(value); }
};

template<class T>
struct TypeFor final : TypeBase<T> { // plain values
    void Read(void* value, const Json& json, const Place& place) const override
    {
        if (!ReadValue(json, this->In(value)))
            place.Report("unexpected kind of value");
    }
    void Write(const void* value, Json& json) const override { WriteValue(this->In(value), json); }
    bool Parse(void* value, std::string_view text, const Resolver*) const override
    {
        return ParseValue(text, this->In(value));
    }
    std::string Print(const void* value) const override { return PrintValue(this->In(value)); }
};

template<class T>
    requires std::is_enum_v<T>
struct TypeFor<T> final : TypeBase<T> {
    void Read(void* value, const Json& json, const Place& place) const override
    {
        int64_t number;
        if (!ReadEnum(json, NamesOf(T()), number))
            return IsNothing(json) ? void() : place.Report("unknown name");
        this->In(value) = T(number);
    }
    void Write(const void* value, Json& json) const override
    {
        WriteValue(static_cast<long long>(this->In(value)), json);
    }
    bool Parse(void* value, std::string_view text, const Resolver*) const override
    {
        int64_t number;
        if (!NamesOf(T()).Find(text, number))
            return false;
        this->In(value) = T(number);
        return true;
    }
    std::string Print(const void* value) const override { return NamesOf(T()).NameOf(int64_t(this->In(value))); }
};

template<class T>
    requires std::is_base_of_v<Described, T>
struct TypeFor<T> final : TypeBase<T> { // a record inside another
    void Read(void* value, const Json& json, const Place& place) const override
    {
        ReadFields(this->In(value), json, place);
    }
    void Write(const void* value, Json& json) const override { WriteFields(this->In(value), json); }
    void FindRecords(void* value, std::vector<Described*>& found) const override { found.push_back(&this->In(value)); }
};

// A class that chooses what is made of a value; null is fine.
template<class T>
concept ReadsItself = requires(const Json& json, const Place& place) {
    { T::Read(json, place) } -> std::same_as<Shared<T>>;
};

template<class T>
struct TypeFor<Shared<T>> final : TypeBase<Shared<T>> {
    void Read(void* value, const Json& json, const Place& place) const override
    {
        Shared<T>& record = this->In(value);
        record.reset();
        if (IsNothing(json))
            return;
        if (!IsObject(json))
            return place.Report("an object was expected");
        if constexpr (ReadsItself<T>) {
            record = T::Read(json, place);
        } else if constexpr (std::is_default_constructible_v<T>) {
            record = std::make_shared<T>();
            ReadFields(*record, json, place);
        }
    }
    void Write(const void* value, Json& json) const override
    {
        if (this->In(value))
            WriteFields(*this->In(value), json);
    }
    void FindRecords(void* value, std::vector<Described*>& found) const override
    {
        if (this->In(value))
            found.push_back(this->In(value).get());
    }
};

template<class T>
struct TypeFor<std::optional<T>> final : TypeBase<std::optional<T>> {
    void Read(void* value, const Json& json, const Place& place) const override
    {
        std::optional<T>& held = this->In(value);
        held.reset();
        if (std::is_same_v<T, std::string> ? IsNull(json) : IsNothing(json))
            return;
        const size_t problems = place.Top().problems;
        TypeOf<T>().Read(&held.emplace(), json, place);
        if (place.Top().problems > problems) // a value that cannot be read is none
            held.reset();
    }
    void Write(const void* value, Json& json) const override
    {
        if (this->In(value))
            TypeOf<T>().Write(&*this->In(value), json);
    }
};

template<class T>
struct IsPlainRecord : std::false_type { };
template<class T>
    requires(!ReadsItself<T>)
struct IsPlainRecord<Shared<T>> : std::true_type { };

template<class L>
struct ListType : TypeBase<L> {
    using T = typename L::value_type;
    void Read(void* value, const Json& json, const Place& place) const override
    {
        L& list = this->In(value);
        list.clear();
        if (IsNothing(json))
            return;
        if (!IsList(json))
            return place.Report("a list was expected");
        const size_t size = SizeOf(json);
        list.reserve(size);
        for (size_t i = 0; i < size; ++i) {
            TypeOf<T>().Read(&list.emplace_back(), ItemAt(json, i), { &place, {}, i });
            if constexpr (IsPlainRecord<T>::value) { // so nobody has to expect empty places
                if (!list.back())
                    list.pop_back();
            }
        }
    }
    void Write(const void* value, Json& json) const override
    {
        MakeList(json);
        for (const T& item : this->In(value))
            TypeOf<T>().Write(&item, AddItem(json));
    }
    bool Parse(void* value, std::string_view text, const Resolver* resolver) const override
    {
        L list;
        for (std::string_view part : SplitList(text)) {
            if (!TypeOf<T>().Parse(&list.emplace_back(), part, resolver))
                return false;
        }
        this->In(value) = std::move(list);
        return true;
    }
    void Repoint(void* value, CopyOf copyOf) const override
    {
        for (T& item : this->In(value))
            TypeOf<T>().Repoint(&item, copyOf);
    }
    void FindRecords(void* value, std::vector<Described*>& found) const override
    {
        for (T& item : this->In(value))
            TypeOf<T>().FindRecords(&item, found);
    }
    const FieldType* Element() const override { return &TypeOf<T>(); }
};
template<class T>
struct TypeFor<List<T>> final : ListType<List<T>> { };
template<class T>
    requires(!std::is_same_v<T, uint8_t> && !std::is_same_v<T, bool>)
struct TypeFor<std::vector<T>> final : ListType<std::vector<T>> { };

template<class K, class V>
struct TypeFor<Map<K, V>> final : TypeBase<Map<K, V>> {
    void Read(void* value, const Json& json, const Place& place) const override
    {
        Map<K, V>& map = this->In(value);
        map.Clear();
        if (IsNothing(json))
            return;
        if (!IsObject(json))
            return place.Report("an object was expected");
        for (size_t i = 0, size = SizeOf(json); i < size; ++i) {
            const std::string_view name = KeyAt(json, i);
            K key {};
            if (TypeOf<K>().Parse(&key, name, nullptr))
                TypeOf<V>().Read(&map[key], ItemAt(json, i), { &place, name });
            else
                Place { &place, name }.Report("unexpected kind of key");
        }
    }
    void Write(const void* value, Json& json) const override
    {
        MakeObject(json);
        for (const auto& [key, item] : this->In(value))
            TypeOf<V>().Write(&item, AddMember(json, TypeOf<K>().Print(&key)));
    }
    const FieldType* Element() const override { return &TypeOf<V>(); }
};

}

template<class T>
const FieldType& TypeOf()
{
    static const detail::TypeFor<T> type;
    return type;
}

template<class T>
Shared<T> ReadRecord(std::string_view text, std::string_view file)
{
    if (text.empty() || text == "null")
        return nullptr;
    auto record = std::make_shared<T>();
    return detail::ReadObject(*record, text, { nullptr, file }) ? record : nullptr;
}

struct ClassMaker {
    template<class C, class Base>
    static Class Make()
    {
        Class made;
        made.fullName = FullName<C>();
        made.base = &Base::ThisClass();
        if constexpr (std::is_default_constructible_v<C>)
            made.create = [] { return static_cast<Described*>(new C); };
        made.hooks = made.base->hooks | Hooks<C, Base>();
        return made;
    }

    template<class C>
    static std::string FullName()
    {
        return NameFrom(Pretty<C>());
    } // with dots

private:
    template<class T>
    static constexpr std::string_view Pretty()
    {
        return __PRETTY_FUNCTION__;
    }
    static std::string NameFrom(std::string_view pretty);

    // One bit for each frame hook of components that C overrides, so that no frame calls empty ones.
    template<class C, class Base>
    static constexpr uint32_t Hooks()
    {
        if constexpr (requires { &Base::EveryFrame; }) {
            return (!std::is_same_v<decltype(&C::EveryFrame), decltype(&Base::EveryFrame)> ? 1 : 0)
                | (!std::is_same_v<decltype(&C::AfterFrame), decltype(&Base::AfterFrame)> ? 2 : 0)
                | (!std::is_same_v<decltype(&C::EveryStep), decltype(&Base::EveryStep)> ? 4 : 0)
                | (!std::is_same_v<decltype(&C::WhenStarted), decltype(&Base::WhenStarted)> ? 8 : 0);
        }
        return 0;
    }
};

}
