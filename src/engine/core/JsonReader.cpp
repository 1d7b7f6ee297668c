#include "engine/core/Json.h"

#include <unordered_map>

namespace engine {

namespace {

// Takes what the library finds in a text. Its own document grows slowly when an object has very many members, and may
// be so deep that whoever walks through it runs out of stack.
class Document {
public:
    Json top;
    std::string problem; // after a failure

    bool null() { return Put(nullptr); }
    bool boolean(bool value) { return Put(value); }
    bool number_integer(int64_t value) { return Put(value); }
    bool number_unsigned(uint64_t value) { return Put(value); }
    bool number_float(double value, const std::string&) { return Put(value); }
    bool string(std::string& value) { return Put(std::move(value)); }
    bool binary(Json::binary_t&) { return false; } // no text has it
    bool start_object(size_t) { return Open(Json::object()); }
    bool start_array(size_t) { return Open(Json::array()); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    bool key(std::string& name)
    {
        auto& members = open.back().json->get_ref<Json::object_t&>();
        auto& places = open.back().places;
        if (members.size() < 32) {
            member = &members[name];
            return true;
        }
        for (size_t i = places.size(); i < members.size(); ++i)
            places.emplace(members.begin()[i].first, i);
        const auto [place, isNew] = places.try_emplace(name, members.size());
        if (isNew)
            members.emplace_back(name, nullptr);
        member = &members.begin()[place->second].second;
        return true;
    }
    bool parse_error(size_t, const std::string&, const std::exception& error)
    {
        // "[json.exception.parse_error.101] parse error at line 1, column 9: …", with a piece of what may be secret
        std::string_view text = error.what();
        text.remove_prefix(std::min(text.find("] ") + 2, text.size()));
        problem = Trim(text.substr(0, text.find_first_of(":'")));
        return false;
    }

private:
    static constexpr size_t deepest = 100;
    struct Level {
        Json* json;
        std::unordered_map<std::string, size_t> places; // of an object with many members
    };

    template<class T>
    bool Put(T&& value)
    {
        Next() = std::forward<T>(value);
        return true;
    }
    Json& Next()
    {
        if (open.empty())
            return top;
        return open.back().json->is_array() ? open.back().json->get_ref<Json::array_t&>().emplace_back() : *member;
    }
    bool Open(Json list)
    {
        if (open.size() == deepest) {
            problem = Format("more than {0} levels", deepest);
            return false;
        }
        Json& place = Next();
        place = std::move(list);
        open.push_back({ &place, {} });
        return true;
    }
    bool Close()
    {
        open.pop_back();
        return true;
    }

    std::vector<Level> open;
    Json* member = nullptr; // whose value comes next
};

}

// The 16-bit unit that a text begins with: "\uD83D".
static std::optional<uint16_t> EscapedUnit(std::string_view text)
{
    uint16_t unit = 0;
    const bool isWhole = text.size() >= 6 && text.starts_with("\\u")
        && std::from_chars(text.data() + 2, text.data() + 6, unit, 16).ptr == text.data() + 6;
    return isWhole ? std::optional(unit) : std::nullopt;
}

// What a text begins with, and what a reader takes in its place if it would refuse that.
struct Piece {
    size_t size;
    std::string_view instead;
};

static Piece MendNumber(std::string_view json)
{
    const size_t size = std::min(json.find_first_not_of("0123456789+-.eE"), json.size());
    double number;
    return { size, ParseNumber(json.substr(0, size), number) ? "" : "null" };
}

static Piece MendCharacter(std::string_view json)
{
    static constexpr std::string_view unknown = "\\uFFFD";
    const char c = json[0];
    if (uint8_t(c) < ' ')
        return { 1, c == '\n' ? "\\n" : c == '\r' ? "\\r" : c == '\t' ? "\\t" : unknown };
    if (c != '\\')
        return { 1, {} };
    const std::optional<uint16_t> unit = EscapedUnit(json);
    if (!unit) {
        const bool isEscape = json.size() > 1 && std::string_view("\"\\/bfnrt").find(json[1]) != json.npos;
        return isEscape ? Piece { 2, {} } : Piece { 1, "\\\\" };
    }
    const uint16_t next = EscapedUnit(json.substr(6)).value_or(0);
    if (*unit >= 0xD800 && *unit < 0xDC00 && next >= 0xDC00 && next < 0xE000)
        return { 12, {} };
    return { 6, *unit >= 0xD800 && *unit < 0xE000 ? unknown : "" };
}

// Readers refuse a whole document for one broken character, half a pair, raw line break, or number beyond all limits.
// Here only that text or number is damaged.
static std::string Mend(std::string_view json)
{
    const std::string whole = FromUnits(ToUnits(json));
    std::string mended;
    bool inText = false;
    for (std::string_view rest = whole; !rest.empty();) {
        const char c = rest[0];
        Piece piece { 1, {} };
        if (c == '"')
            inText = !inText;
        else if (inText)
            piece = MendCharacter(rest);
        else if (c == '-' || (c >= '0' && c <= '9'))
            piece = MendNumber(rest);
        mended += piece.instead.empty() ? rest.substr(0, piece.size) : piece.instead;
        rest.remove_prefix(piece.size);
    }
    return mended;
}

std::optional<Json> ParseJson(std::string_view text, const Place& top)
{
    text.remove_prefix(text.starts_with("\xEF\xBB\xBF") ? 3 : 0);
    Document document;
    if (Json::sax_parse(text, &document))
        return std::move(document.top);
    Document mended;
    const bool isReadable = Json::sax_parse(Mend(text), &mended);
    const bool isUtf8 = FromUnits(ToUnits(text)) == text;
    top.Report(document.problem + (isUtf8 ? "" : "; it isn't UTF-8") + (isReadable ? "; the rest is read" : ""));
    return isReadable ? std::optional(std::move(mended.top)) : std::nullopt;
}

std::optional<Json> ParseJson(std::string_view text, std::string_view file)
{
    return ParseJson(text, Place { {}, file });
}

}
