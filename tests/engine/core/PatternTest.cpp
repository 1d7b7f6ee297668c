/*
 * Checks Pattern on UTF-8 text with Chinese characters, line feeds and emoji. One table runs
 * through FindAll; single cases then test positions, groups, Replace and punctuation. Patterns
 * that don't compile or take too long must find nothing and leave a log line.
 */
#include "Harness.h"

#include "engine/core/Pattern.h"

namespace engine {
namespace {

class PatternTest : public PlayerTest { };

TEST_F(PatternTest, MatchesAsTheLessonsExpect)
{
    // Empty matches count too: "x*" finds one before the "a", then the "x", then one at the end.
    const struct {
        const char *pattern, *text;
        std::vector<std::string> found;
    } cases[] = {
        { "^[0-9]+$", "123\n", { "123" } }, // also before a last line feed
        { "^[0-9]+$", "123\n\n", {} },
        { "(?<=\"questionType\":).*?(?=,)", R"({"questionType":12,"panelType":3,"questionType":7,)", { "12", "7" } },
        { "<.+?>", "<b>好</b>\n<i\n>", { "<b>", "</b>" } },
        { "[\\x{4e00}-\\x{9fa5}]", "a水，b火", { "水", "火" } },
        { "[！？，。]", "你好，世界！", { "，", "！" } },
        { "\\w+", "nǐ hǎo 你好_1", { "nǐ", "hǎo", "你好_1" } },
        { "好.$", "好😀", {} }, // two units
        { "x*", "ax", { "", "x", "" } },
    };
    for (const auto& [pattern, text, found] : cases) {
        std::vector<std::string> texts;
        for (const Pattern::Match& match : Pattern(pattern).FindAll(text))
            texts.push_back(match.Text());
        EXPECT_EQ(texts, found) << pattern;
    }

    // The flag makes upper and lower case equal. The emoji takes two units and the space one, so
    // the match starts at 3; the group that took no part is an empty text.
    const auto match = Pattern("(T)-(\\d+)(x)?", true).Find("😀 t-12");
    ASSERT_TRUE(match);
    EXPECT_EQ(match->start, 3u); // in units
    EXPECT_EQ(match->groups, (std::vector<std::string> { "t-12", "t", "12", "" }));
    EXPECT_EQ(Pattern("\\s*[,，]\\s*").Replace("一 , 二，三", "/"), "一/二/三");
    EXPECT_TRUE(IsPunctuation(u'。') && IsPunctuation(u'-') && !IsPunctuation(u'水') && !IsPunctuation(u'+'));
}

TEST_F(PatternTest, BadPatternsMatchNothing)
{
    EXPECT_FALSE(Pattern("(a").IsIn("a"));
    EXPECT_TRUE(Logged("pattern (a"));
    // The ways to split 60 letters between the two repetitions double with each letter, and the
    // final "b" makes them all fail.
    EXPECT_FALSE(Pattern("^(a+)+$").IsIn(std::string(60, 'a') + "b")); // would take for ever
    EXPECT_TRUE(Logged("a pattern gave up"));
}

}
}
