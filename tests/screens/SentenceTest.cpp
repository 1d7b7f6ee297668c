/*
 * Checks how a sentence with gaps is laid out: Sentence gets the parts of text and the words that
 * belong between them, and leaves a place for each word. The tests change the room it has, let a
 * frame pass and then compare places, characters and lines by their geometry.
 */
#include "screens/elements/Sentence.h"
#include "Harness.h"

namespace QuillbayTemplate {
namespace {

struct SentenceTest : PlayerTest { };

TEST_F(SentenceTest, PlacesGoWithTheWordsAtEveryWidth)
{
    Show(
        R"(<Node name="ui" size="1920, 1080"><Canvas/><Node name="sentence" size="1200, 700"><Sentence place="place"/>
        </Node><Node name="place"/></Node>)");
    Sentence& sentence = *At("ui/sentence").Get<Sentence>();
    // There is one word fewer than parts, as each word goes between two of them; the last case is
    // a gap with no text around it.
    struct {
        std::vector<std::string> parts;
        List<std::string> words;
    } const cases[] = {
        { { "春天来了，花园里的", "在花上跳舞，", "。" }, { "蝴蝶", "小蜜蜂" } },
        { { "The bee makes ", " for us, and the cow gives ", "." }, { "honey", "a lot of milk" } },
        { { "", "" }, { "honey" } },
    };
    for (const auto& [parts, words] : cases) {
        sentence.Show(parts, words);
        // Returning to 1200 after 430 shows that a layout once narrowed also widens again.
        for (const float width : { 1200.f, 700.f, 430.f, 1200.f }) {
            SCOPED_TRACE(Format("{0} {1}", words[0], width));
            sentence.GetNode().SetWidth(width);
            Frames();
            const List<Ptr<Node>> places = sentence.Places();
            ASSERT_EQ(places.size(), parts.size() - 1);
            const List<Text::Character> characters = sentence.Characters();
            for (const Ptr<Node>& place : places) {
                // In each case the last word is the longest, so every place has to be wide enough
                // for it, whichever word belongs there.
                EXPECT_GT(place->Width(), sentence.WidthOf(words.back()));
                const Vec2 middle = place->LocalPosition().XY(), half = place->Size() / 2;
                EXPECT_LE(std::abs(middle.x) + half.x, width / 2 + 1);
                // A character counts as covered when it stands on the place's line and overlaps it
                // sideways by more than one unit. Characters without width and mere touching at
                // the edges do not count.
                const auto isCovered = [&](const Text::Character& one) {
                    return one.width > 0 && std::abs(one.caret.y - middle.y - half.y) < 1
                        && one.caret.x + one.width > middle.x - half.x + 1 && one.caret.x < middle.x + half.x - 1;
                };
                EXPECT_EQ(std::count_if(characters.begin(), characters.end(), isCovered), 1); // itself
            }
            // No line may begin with a comma or full stop, Chinese or Latin.
            for (const TextLayout::Line& line : sentence.Lines())
                EXPECT_EQ(std::u16string(u"，。,.").find(UnitAt(sentence.GetText(), line.first)), std::u16string::npos);
        }
    }
}

TEST_F(SentenceTest, NoCharacterIsLeftForTheLastLine)
{
    Show(R"(<Node name="ui" size="1920, 1080"><Canvas/><Node name="sentence">
        <Sentence size="84" place="place"/><SizeFitter most="1120, 332"/></Node><Node name="place"/></Node>)");
    Sentence& sentence = *At("ui/sentence").Get<Sentence>();
    sentence.Show({ "我最喜欢在", "里骑自行车。" }, { "公园" });
    Frames();
    ASSERT_EQ(sentence.Lines().size(), 2u);
    // The sentence is just too long for one line of 1120, so filling the first line to the brim
    // would push very little onto the second.
    EXPECT_GT(sentence.Lines()[1].width, sentence.Lines()[0].width / 2);
}

}
}
