/*
 * Finds fields, operations and classes by name and converts values to and from text. A field table
 * keeps its fields in order, with an index by name beside them. Classes enter a common register
 * under their full names, and CreateByName looks there, checks the kind and makes the object.
 * Failures are reported to a Place, whose chain of parents gives the path for the log line and
 * whose top counts the problems. The ParseValue functions answer false for text that does not fit
 * and leave the reporting to their caller.
 */
#include "engine/core/Fields.h"

#include "engine/core/Log.h"

#include <array>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <set>

namespace engine {

// ---- Tables

std::string_view FieldTable::NextName(std::string_view& names)
{
    const size_t comma = names.find(',');
    std::string_view name = Trim(names.substr(0, comma));
    // Shortens the caller's list by the name just taken, so repeated calls walk through it; after
    // the last name it is empty. "count_, &Screen::OnStartBtn" gives "count", then "OnStartBtn".
    names.remove_prefix(comma == names.npos ? names.size() : comma + 1);
    if (const size_t colon = name.rfind("::"); colon != name.npos) // &Screen::OnStartBtn
        name.remove_prefix(colon + 2);
    if (name.ends_with('_'))
        name.remove_suffix(1);
    return name;
}

void FieldTable::AddField(Field field)
{
    // A member that hides one of its base's takes that one's place.
    const auto [found, added] = exact.try_emplace(field.name, fields.size());
    // The index holds positions, not pointers, so it stays right when the vector grows. A replaced
    // field keeps its position and with it the order of the fields.
    if (added)
        fields.push_back(field);
    else
        fields[found->second] = field;
}

void FieldTable::AddNumbered(const Described& member, size_t offset, size_t number)
{
    static std::set<std::string> names; // tables only refer to theirs
    // Elements of a std::set never move and none is removed here, so the names stay valid for as
    // long as the tables need them. With number 2, a member's field "x" becomes "x2", at the
    // member's offset plus its own.
    for (const Field& field : member.GetFields().All())
        AddField({ *names.insert(Format("{0}{1}", field.name, number)).first, offset + field.offset, field.type });
}

const Field* FieldTable::FindExactly(std::string_view name) const
{
    const auto found = exact.find(name);
    return found == exact.end() ? nullptr : &fields[found->second];
}

const Field* FieldTable::Find(std::string_view name) const
{
    // An exact match goes first, so that fields that differ only in case stay apart; failing that,
    // the first in order counts.
    if (const Field* field = FindExactly(name))
        return field;
    for (const Field& field : fields) {
        if (EqualIgnoringCase(field.name, name))
            return &field;
    }
    return nullptr;
}

const Operation* FieldTable::FindOperation(std::string_view name) const
{
    // Searched from the back, so that of several operations with one name the one listed last is
    // found.
    for (auto operation = operations.rbegin(); operation != operations.rend(); ++operation) {
        if (operation->name == name)
            return &*operation;
    }
    return nullptr;
}

const FieldTable& Described::GetFields() const
{
    static const FieldTable none;
    return none;
}

// ---- The class register

static auto& Classes()
{
    // Inside a function the map is built at its first use, so classes can register while other
    // statics are still being initialised, in whatever order.
    static std::map<std::string, const Class*> classes;
    return classes;
}

static bool isInUse; // all of the program's classes are in: what comes now is a patch's, and newer

static void Enter(const std::string& name, const Class& entry)
{
    // A new name makes a null place here. Entering the same class twice under one name does no
    // harm.
    const Class*& place = Classes()[name];
    if (place && place != &entry && !isInUse) {
        std::fprintf(stderr, "Two classes have the name %s\n", name.c_str()); // there is no log yet
        std::abort();
    }
    place = &entry;
}

bool Class::Register(const Class& entry)
{
    Enter(entry.fullName, entry);
    return true;
}

// The places in the register, and who stood there.
static std::vector<std::pair<const Class**, const Class*>> replaced;

void Class::Replace(const std::string& fullName, const Class& entry)
{
    // Whoever asks for the old class gets the new one, so it has to be of that kind, and the name
    // must already be known.
    const auto known = Classes().find(fullName);
    if (known == Classes().end() || !entry.IsA(*known->second))
        throw std::runtime_error(entry.fullName + " cannot stand in for " + fullName);
    // The nodes of a std::map keep their address when others are added, so the pointer to the
    // place can be kept for RestoreReplaced.
    replaced.emplace_back(&known->second, std::exchange(known->second, &entry));
}

void Class::RestoreReplaced()
{
    // Goes from the newest to the oldest: if A gave way to B and B to C, the place gets B back
    // first and then A.
    for (; !replaced.empty(); replaced.pop_back())
        *replaced.back().first = replaced.back().second;
}

bool Class::AlsoNamed(const Class& entry, std::string_view names)
{
    // Everything up to the last dot: another name "Panel" for "QuillbayTemplate.Screen" is entered
    // as "QuillbayTemplate.Panel". Without a dot, npos + 1 wraps to 0 and the home is empty.
    const std::string home = entry.fullName.substr(0, entry.fullName.rfind('.') + 1);
    for (const std::string_view name : detail::SplitList(names))
        Enter(home + std::string(name), entry);
    return true;
}

const Class* Class::Find(std::string_view name)
{
    // From the first look-up on, Enter no longer stops the program over a name that is taken but
    // lets the newer class have it.
    isInUse = true;
    const auto& classes = Classes();
    // The empty home comes first, so a full name is taken as it stands; a short name found in
    // several homes goes to the earliest in this list.
    for (std::string_view home : { "", "QuillbayTemplate.", "engine.", "GearLib." }) {
        const auto found = classes.find(std::string(home).append(name));
        if (found != classes.end())
            return found->second;
    }
    return nullptr;
}

const Class& Described::ThisClass()
{
    static const Class root;
    return root;
}

std::string ClassMaker::NameFrom(std::string_view pretty)
{
    // "… [T = QuillbayTemplate::SinglePictureUI]"; what a test declares has no further home.
    const size_t start = pretty.rfind("= ") + 2;
    // The length leaves out the closing bracket; the example above ends as
    // "QuillbayTemplate.SinglePictureUI".
    std::string name(pretty.substr(start, pretty.size() - start - 1));
    return Replace(Replace(name, "(anonymous namespace)::", ""), "::", ".");
}

Described* CreateByName(std::string_view name, const Class& kind, const Place& place)
{
    const Class* found = Class::Find(name);
    // An unknown name, a class of another kind and one that has no way to be created all end in
    // the same report and a null result.
    if (!found || !found->IsA(kind) || !found->create) {
        place.Report(Format("no class \"{0}\" of the kind {1}", name, kind.fullName));
        return nullptr;
    }
    return found->create();
}

// ---- Places

std::string Place::Path() const
{
    // The top stands alone, the first level follows ": ", deeper ones follow a dot, and a place
    // without a name shows its index: "list.json: Items[2].Name".
    if (!above)
        return std::string(name);
    const std::string path = above->Path();
    if (name.empty())
        return path + "[" + ToText(index) + "]";
    return path + (above->above ? "." : ": ") + std::string(name);
}

void Place::Report(std::string_view problem) const
{
    // Counted at the top, so that whoever holds it can tell whether anything below went wrong.
    ++Top().problems;
    const std::string path = Path();
    Log::Error((path.empty() ? path : path + ": ") + std::string(problem));
}

// ---- Values as text

bool ParseValue(std::string_view text, std::string& value) { return value = text, true; }
std::string PrintValue(const std::string& value) { return value; }

bool ParseValue(std::string_view text, bool& value)
{
    text = Trim(text);
    if (EqualIgnoringCase(text, "true") || text == "1")
        return value = true, true;
    if (EqualIgnoringCase(text, "false") || text == "0")
        return value = false, true;
    return false;
}
std::string PrintValue(const bool& value) { return ToText(value); }

template<class T>
static bool ParseWholeNumber(std::string_view text, T& value)
{
    int64_t number;
    // A number that does not fit the type is refused instead of being cut: 300 for a uint8_t would
    // otherwise become 44.
    if (!ParseNumber(text, number) || !std::in_range<T>(number))
        return false;
    value = T(number);
    return true;
}

#define WHOLE_NUMBER(T)                                                                                                \
    bool ParseValue(std::string_view text, T& value) { return ParseWholeNumber(text, value); }                         \
    std::string PrintValue(const T& value) { return ToText(value); }
WHOLE_NUMBER(uint8_t)
WHOLE_NUMBER(short)
WHOLE_NUMBER(int)
WHOLE_NUMBER(unsigned)
WHOLE_NUMBER(long)
WHOLE_NUMBER(long long)
#undef WHOLE_NUMBER

bool ParseValue(std::string_view text, unsigned long& value) { return ParseNumber(text, value); }
std::string PrintValue(const unsigned long& value) { return ToText(value); }
bool ParseValue(std::string_view text, unsigned long long& value)
{
    uint64_t number;
    return ParseNumber(text, number) && (value = number, true);
}
std::string PrintValue(const unsigned long long& value) { return ToText(value); }

bool ParseValue(std::string_view text, double& value) { return ParseNumber(text, value); }
std::string PrintValue(const double& value) { return ToText(value); }
bool ParseValue(std::string_view text, float& value)
{
    double number;
    // 1e39 fits a double but turns infinite as a float, and is refused.
    return ParseNumber(text, number) && std::isfinite(float(number)) && (value = float(number), true);
}
std::string PrintValue(const float& value) { return ToText(value); }

// "1, 2" and "(1, 2)"
template<size_t N>
static bool ParseNumbers(std::string_view text, std::array<float, N>& numbers, size_t least)
{
    // Takes from least to N numbers. Those that the text leaves out keep what the array held,
    // which is how callers give defaults. A failure can leave the array half filled, so callers
    // pass a local one and copy it only on success.
    text = Trim(text);
    if (text.starts_with('(') && text.ends_with(')'))
        text = text.substr(1, text.size() - 2);
    const std::vector<std::string> parts = Split(text, ",");
    if (parts.size() < least || parts.size() > N)
        return false;
    for (size_t i = 0; i < parts.size(); ++i) {
        if (!ParseValue(parts[i], numbers[i]))
            return false;
    }
    return true;
}

bool ParseValue(std::string_view text, Vec2& value)
{
    std::array<float, 2> n {};
    return ParseNumbers(text, n, 2) && (value = { n[0], n[1] }, true);
}
std::string PrintValue(const Vec2& value) { return Format("({0}, {1})", value.x, value.y); }

bool ParseValue(std::string_view text, Vec3& value)
{
    // Starts from the present value, so "(1, 2)" sets x and y and leaves z alone.
    std::array<float, 3> n { value.x, value.y, value.z };
    return ParseNumbers(text, n, 2) && (value = { n[0], n[1], n[2] }, true);
}
std::string PrintValue(const Vec3& value) { return Format("({0}, {1}, {2})", value.x, value.y, value.z); }

// One for all sides, or left, bottom, right, top.
bool ParseValue(std::string_view text, Margins& value)
{
    std::array<float, 4> n {};
    if (ParseNumbers(text, n, 4))
        return value = { n[0], n[1], n[2], n[3] }, true;
    // The first attempt may have written to n, but n[0] is set anew here and is the only one used:
    // "5" gives 5 on all sides.
    return ParseValue(text, n[0]) && (value = { n[0], n[0], n[0], n[0] }, true);
}
std::string PrintValue(const Margins& value)
{
    return Format("({0}, {1}, {2}, {3})", value.left, value.bottom, value.right, value.top);
}

bool ParseValue(std::string_view text, Colour& value)
{
    text = Trim(text);
    if (text.starts_with('#') && (text.size() == 7 || text.size() == 9)) {
        uint32_t bits = 0;
        const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
        // from_chars stops at the first character that is no hexadecimal digit, so the end has to
        // be checked too: "#12G456" would otherwise pass as 0x12.
        if (error != std::errc() || end != text.data() + text.size())
            return false;
        // Six digits have no alpha and get a full one: "#FF8000" becomes 0xFF8000FF.
        if (text.size() == 7)
            bits = bits << 8 | 0xFF;
        value = Colour::Bytes(bits >> 24, bits >> 16 & 255, bits >> 8 & 255, bits & 255);
        return true;
    }
    if (text.starts_with("RGBA"))
        text.remove_prefix(4);
    // Three numbers are enough; alpha is then 1.
    std::array<float, 4> n { 0, 0, 0, 1 };
    return ParseNumbers(text, n, 3) && (value = { n[0], n[1], n[2], n[3] }, true);
}
std::string PrintValue(const Colour& value)
{
    return Format("RGBA({0}, {1}, {2}, {3})", PrintFixed(value.r, 3), PrintFixed(value.g, 3), PrintFixed(value.b, 3),
        PrintFixed(value.a, 3));
}

bool ParseValue(std::string_view text, JsonText& value) { return value.text = text, true; }
std::string PrintValue(const JsonText& value) { return value.text; }

// Bytes cannot be read from text, and printing gives only their number, so the two do not mirror
// each other.
bool ParseValue(std::string_view, Bytes&) { return false; }
std::string PrintValue(const Bytes& value) { return ToText(value.size()) + " bytes"; }

namespace detail {

std::vector<std::string_view> SplitList(std::string_view text)
{
    // Commas inside brackets belong to one value: "(1, 2), (3, 4)".
    std::vector<std::string_view> parts;
    // The parts are views into text and last no longer than it does.
    size_t start = 0;
    int depth = 0;
    for (size_t i = 0; i <= text.size(); ++i) {
        // The loop goes one step past the end to close the last part, even inside an open bracket.
        // The end is tested first, so text[i] is not read there.
        if (i == text.size() || (text[i] == ',' && !depth)) {
            parts.push_back(Trim(text.substr(start, i - start)));
            start = i + 1;
        } else {
            depth += text[i] == '(' ? 1 : text[i] == ')' ? -1 : 0;
        }
    }
    // Empty text means an empty list, not a list of one empty part. Empty parts between commas are
    // kept: "a,,b" gives three.
    if (parts.size() == 1 && parts[0].empty())
        parts.clear();
    return parts;
}

}

}
