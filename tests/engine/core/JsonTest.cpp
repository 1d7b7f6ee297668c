/*
 * Reads JSON text into records whose members are listed with FIELDS, and writes such records back.
 * Apart from the death test, the tests go through Read, which fills a new Jar, so a member that
 * the text doesn't set shows its default. They cover the matching of keys, conversion between
 * types, empty values, values that don't fit, damaged text, deep and wide input, and the round
 * trip. Problems are looked up in the log by the name jar.json, often followed by the path of the
 * member.
 */
#include "Harness.h"

#include "engine/core/Fields.h"

namespace engine {
namespace {

// The gap before 4 makes Glad's value differ from its position, so a reader that took 4 for an
// index would fail.
NAMED_ENUM(Mood, Calm, Glad = 4)

struct Sweet : Record {
    HAS_FIELDS
    std::string name;
    int pieces = 1;
};
struct Chocolate : Sweet {
    HAS_FIELDS
    std::string name; // hides the one of Sweet
    bool dark = false;
};
FIELDS(Sweet, Record, name, pieces)
FIELDS(Chocolate, Sweet, name, dark)

struct Jar : Record {
    HAS_FIELDS
    std::string sceneId, SceneId;
    // A default other than zero tells a member that was left alone from one that was set to 0.
    int count = 7;
    int64_t id = 0;
    uint64_t mask = 0;
    float share = 0.5f;
    double exact = 0;
    bool open = false;
    Mood mood = Mood::Calm;
    std::optional<int> limit;
    std::optional<std::string> label;
    Map<std::string, int> order;
    Map<int64_t, std::string> byId;
    List<int> numbers;
    List<Shared<Sweet>> sweets;
    Shared<Sweet> best;
    Sweet inside;
    // Has no key of its own in the JSON: its members stand in the jar's object with a number from
    // 1 on, so name2 is Slots[1].name.
    Numbered<Sweet, 2> Slots;
    JsonText any;
    std::string default_;
};
FIELDS(Jar, Record, sceneId, SceneId, count, id, mask, share, exact, open, mood, limit, label, order, byId, numbers,
    sweets, best, inside, Slots, any, default_)

struct JsonTest : PlayerTest {
    Jar Read(std::string_view text)
    {
        Jar jar;
        complete = FromJson(jar, text, "jar.json");
        return jar;
    }
    // The result of the latest Read; another call overwrites it.
    bool complete = false;
};

TEST_F(JsonTest, TwoClassesOfOneNameStopTheProgram)
{
    // In this style the child process starts the test program afresh instead of going on from a
    // fork, which matters if other threads are running.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_DEATH(Class::AlsoNamed(Sweet::ThisClass(), "Chocolate"), "engine.Chocolate");
}

TEST_F(JsonTest, KeysMatchExactlyFirstAndElseInAnyCase)
{
    for (const char* text : { R"({"SceneId":"big","sceneId":"small"})", R"({"sceneId":"small","SceneId":"big"})" }) {
        const Jar jar = Read(text);
        EXPECT_EQ(jar.SceneId, "big");
        EXPECT_EQ(jar.sceneId, "small");
    }
    // The key belongs to the member spelled exactly so, and sceneId doesn't get it as well.
    EXPECT_EQ(Read(R"({"SceneId":"big"})").sceneId, "");
    const Jar jar = Read(R"({"COUNT":3,"Count":4,"unknown":{"x":[1]},"default":"plain"})");
    // Neither COUNT nor Count is an exact match, so both set count and the later one wins.
    EXPECT_EQ(jar.count, 4);
    EXPECT_EQ(jar.default_, "plain");
    // The exact key holds even against a later one in another case: 3, then 5, and the 4 is
    // ignored.
    EXPECT_EQ(Read(R"({"COUNT":3,"count":5,"Count":4})").count, 5);
}

TEST_F(JsonTest, NumbersAndTextsConvertIntoEachOther)
{
    const Jar jar = Read(R"({"count":" 12 ","id":"9007199254740993","mask":18446744073709551615,"share":"0.1",
        "exact":"1e3","open":"True","mood":"glad","sceneId":42,"SceneId":true,"limit":"3","numbers":["1",2.0,true]})");
    EXPECT_TRUE(complete);
    EXPECT_EQ(jar.count, 12);
    EXPECT_EQ(jar.id, 9007199254740993); // more than a double holds
    // The largest value of 64 bits without a sign; passing through int64_t or double would change
    // it.
    EXPECT_EQ(jar.mask, 18446744073709551615u);
    EXPECT_EQ(jar.share, 0.1f);
    EXPECT_EQ(jar.exact, 1000);
    EXPECT_TRUE(jar.open);
    EXPECT_EQ(jar.mood, Mood::Glad);
    EXPECT_EQ(jar.sceneId, "42");
    EXPECT_EQ(jar.SceneId, "True");
    EXPECT_EQ(jar.limit, 3);
    EXPECT_EQ(jar.numbers, (List<int> { 1, 2, 1 }));
    // A fraction of zero still counts as a whole number, here the value of Glad.
    EXPECT_EQ(Read(R"({"mood":4.0})").mood, Mood::Glad);
    EXPECT_EQ(Read(R"({"sceneId":1234567890123})").sceneId, "1234567890123");
}

TEST_F(JsonTest, NothingKeepsTheDefault)
{
    for (const char* nothing : { "null", "\"\"" }) {
        // Replace puts the same empty value in each place of the question mark, so one text tests
        // ten kinds of member.
        const Jar jar = Read(Replace(R"({"count":?,"share":?,"open":?,"limit":?,"order":?,"sweets":?,"best":?,
            "inside":?,"mood":?,"id":?})",
            "?", nothing));
        EXPECT_TRUE(complete);
        EXPECT_EQ(jar.count, 7);
        EXPECT_EQ(jar.share, 0.5f);
        EXPECT_EQ(jar.limit, std::nullopt);
        EXPECT_EQ(jar.best, nullptr);
        EXPECT_EQ(jar.inside.pieces, 1);
    }
    // For an optional text, unlike the other members, an empty string is a value; only null leaves
    // it unset.
    EXPECT_EQ(Read(R"({"label":""})").label, "");
    EXPECT_EQ(Read(R"({"label":null})").label, std::nullopt);
    EXPECT_EQ(ReadRecord<Jar>(""), nullptr);
    EXPECT_EQ(ReadRecord<Jar>("null"), nullptr);
    EXPECT_EQ(ReadRecord<Jar>(R"({"count":1)", "half.json"), nullptr);
    EXPECT_TRUE(Logged("half.json: parse error"));
}

// Each line: a value that does not fit, and where it stands.
TEST_F(JsonTest, WhatDoesNotFitIsOneLogLineAndTheRestLoads)
{
    // The place is the path as the text spells it: Pieces2 is reported so, though the member's key
    // is pieces2. Ranges are those of the member's type: 3000000000 is above the 2147483647 of an
    // int, and 1e99 fits a double but not a float.
    const std::pair<const char*, const char*> cases[] {
        { R"("count":"many")", "jar.json: count:" },
        { R"("count":3000000000)", "jar.json: count:" },
        { R"("count":[1])", "jar.json: count:" },
        { R"("exact":"nan")", "jar.json: exact:" },
        { R"("share":"-inf")", "jar.json: share:" },
        { R"("share":1e99)", "jar.json: share:" },
        { R"("limit":"many")", "jar.json: limit:" },
        { R"("mood":"sour")", "jar.json: mood:" },
        { R"("numbers":{"a":1})", "jar.json: numbers:" },
        { R"("order":[1])", "jar.json: order:" },
        { R"("byId":{"x":"y"})", "jar.json: byId.x:" },
        { R"("best":"toffee")", "jar.json: best:" },
        { R"("inside":5)", "jar.json: inside:" },
        { R"("sweets":[{"name":"a"},{"name":"b","pieces":"lots"}])", "jar.json: sweets[1].pieces:" },
        { R"("Pieces2":{})", "jar.json: Pieces2:" },
    };
    for (const auto& [member, place] : cases) {
        // The bad member stands between two good ones, so "beforeafter" shows that reading went on
        // behind it.
        const Jar jar = Read(Format(R"({"sceneId":"before",{0},"SceneId":"after"})", member));
        EXPECT_FALSE(complete) << member;
        EXPECT_TRUE(Logged(place)) << member;
        EXPECT_EQ(jar.sceneId + jar.SceneId, "beforeafter") << member;
        EXPECT_EQ(jar.count, 7);
        EXPECT_EQ(jar.limit, std::nullopt);
    }
    const Jar jar = Read(R"({"sweets":[{"name":"a"},null,7,{"name":"b"}]})");
    // The number in the path counts places in the text, including the null, and not entries of the
    // list: 7 is at 2, while "b" ends up at 1.
    EXPECT_TRUE(Logged("jar.json: sweets[2]:"));
    ASSERT_EQ(jar.sweets.size(), 2u); // no empty places
    EXPECT_EQ(jar.sweets[1]->name, "b");

    // An object that isn't closed is not read even in part, so count keeps its 7. The text has 10
    // characters, and the error is placed just behind them, at column 11.
    EXPECT_EQ(Read(R"({"count":1)").count, 7);
    EXPECT_TRUE(Logged("jar.json: parse error at line 1, column 11"));
    EXPECT_EQ(Read("{\"label\":\"secret\nkey\"}").label, "secret\nkey");
    EXPECT_TRUE(Logged("jar.json: parse error at line 2, column 0; the rest is read")); // and nothing of the text
    // The first byte announces a character of two bytes, but the second can't continue it. It is
    // the 12th byte of the text, hence the column below.
    EXPECT_EQ(Read("{\"label\":\"\xC4\xE3\",\"count\":3}").count, 3);
    EXPECT_TRUE(Logged("column 12; it isn't UTF-8; the rest is read"));
    EXPECT_EQ(Read("[1,2]").count, 7);
    EXPECT_TRUE(Logged("jar.json: an object was expected"));
}

TEST_F(JsonTest, OnlyWhatIsDamagedIsLost)
{
    // Each stray byte or half of a surrogate pair becomes one U+FFFD, while a whole pair becomes
    // its character. Escapes that JSON doesn't know stay as they are, with their backslash. The
    // last text closes the string itself and adds members, among them a number too large for a
    // double.
    const std::pair<const char*, const char*> cases[] {
        { "水\xE6\xB0 \\uD83D\\uDE00", "水\uFFFD\uFFFD 😀" }, // half a character
        { "a\\uDE00b\\uD83D", "a\uFFFDb\uFFFD" }, // halves of a pair
        { "a\nb\tc\x01", "a\nb\tc\uFFFD" },
        { "a\\qb\\u12\\\"", "a\\qb\\u12\"" },
        { "\",\"exact\":-1e999,\"count\":7,\"x\":\"", "" },
    };
    for (const auto& [text, read] : cases) {
        const Jar jar = Read(Format("{\"sceneId\":\"{0}\",\"SceneId\":\"1e999\"}", text));
        EXPECT_EQ(jar.sceneId, read);
        // This one is in quotes, so it must stay text although the same digits as a number would
        // overflow.
        EXPECT_EQ(jar.SceneId, "1e999");
        EXPECT_EQ(jar.count, 7);
        EXPECT_FALSE(complete);
        EXPECT_TRUE(Logged("the rest is read")) << text;
    }
}

TEST_F(JsonTest, SizeIsNoWeapon)
{
    for (const char* level : { "[", R"({"inside":)" }) {
        std::string deep;
        for (int i = 0; i < 50'000; ++i)
            deep += level;
        // Too deep a text is refused as a whole: count stands before the nested part and still
        // keeps its 7.
        EXPECT_EQ(Read(R"({"count":1,"any":)" + deep).count, 7);
        EXPECT_TRUE(Logged("jar.json: more than 100 levels"));
    }
    std::string wide = R"({"order":{)";
    for (int i = 0; i < 100'000; ++i)
        wide += Format(R"("{0}":{0},)", i);
    const double start = Clock::RealTime();
    // The key "5" comes a second time: the value is replaced and the size stays at 100,000.
    const Jar jar = Read(wide + R"("5":-5}})");
    EXPECT_EQ(jar.order.size(), 100'000u);
    EXPECT_EQ(jar.order.At("5"), -5);
    EXPECT_EQ(jar.order.At("99999"), 99999);
    // The 90,000 entries with five digits take 14 characters each, such as "12345":12345 and a
    // comma, which makes 1,260,000.
    EXPECT_GT(ToJson(jar).size(), 1'000'000u);
    // A generous limit, meant for lookups that search the whole map for each key.
    EXPECT_LT(Clock::RealTime() - start, 10);
}

TEST_F(JsonTest, WhatIsWrittenReadsBack)
{
    // Compared as a whole at the end, so it has to have the members in the order of FIELDS and no
    // spaces between them. The id is the smallest int64_t.
    const std::string text = R"({"sceneId":"水 \"x\"","SceneId":"","count":-1,"id":-9223372036854775808,"mask":1,)"
                             R"("share":0.1,"exact":0.1,"open":true,"mood":4,"limit":null,"label":"","order":{"z":1,)"
                             R"("a":2,"m":3},"byId":{"42":"x"},"numbers":[],"sweets":[{"name":"n","pieces":2,)"
                             R"("dark":true}],"best":null,"inside":{"name":"","pieces":1},"name1":"","pieces1":5,)"
                             R"("name2":"two","pieces2":1,"any":{"b":[1.5,9007199254740993],"a":null},"default":""})";
    // Sweet has no member dark, so that value is lost here; it comes back below with the
    // Chocolate.
    Jar jar = Read(text);
    // The map keeps the order of insertion, not that of the keys.
    EXPECT_EQ(jar.order.begin()->first, "z");
    EXPECT_EQ(jar.Slots[1].name, "two");
    // An object is written as the class it is, and a member that hides another one takes its place.
    const auto chocolate = std::make_shared<Chocolate>();
    // The cast reaches the hidden member. Its text must not turn up in the output, where "name"
    // stands first, in Sweet's place, with the value of Chocolate.
    static_cast<Sweet&>(*chocolate).name = "hidden";
    chocolate->name = "n";
    chocolate->pieces = 2;
    chocolate->dark = true;
    jar.sweets[0] = chocolate;
    EXPECT_EQ(ToJson(jar), text);
}

}
}
