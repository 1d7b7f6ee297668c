#include "Harness.h"

#include "engine/host/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"

#include <fontconfig/fontconfig.h>

#include <fstream>

namespace engine {
namespace {

class TextTest : public PlayerTest {
protected:
    TextTest() { Scenes::Create("ui", Screen::reference); }
    Text& Write(std::string words, Vec2 size, Alignment alignment = Alignment::TopLeft)
    {
        Text& text = *At("ui").AddChild("text", size)->Add<Text>();
        text.SetText(std::move(words));
        text.SetAlignment(alignment);
        return text;
    }
};

TEST_F(TextTest, PlacesCountUnitsOfTheRawText)
{
    //                0         1         2
    //                0123456789012345678901234567890
    Text& text = Write("<color=red>小猫</color>🐱\nnǐ hǎo", { 600, 400 });
    text.SetFontSize(100);
    ASSERT_EQ(text.Lines().size(), 2u);
    EXPECT_EQ(text.Lines()[1].first, 24u);
    const auto characters = text.Characters();
    ASSERT_EQ(characters.size(), Length(text.GetText()));
    for (size_t tag : { 0, 10, 13, 20, 23 })
        EXPECT_EQ(characters[tag].width, 0) << tag;
    EXPECT_EQ(characters[11].caret, Vec2(-300, 200));
    EXPECT_NEAR(characters[12].caret.x, -200, 0.1);
    EXPECT_NEAR(characters[21].caret.x, -100, 0.1);
    EXPECT_GT(characters[21].width, 100);
    EXPECT_EQ(characters[22].width, 0); // the emoji's second half
    EXPECT_EQ(characters[24].caret, Vec2(-300, 200 - text.Lines()[0].height));

    // Room for something else is as wide as it says, in times of the size.
    text.SetText("小<space=2.5>猫");
    EXPECT_NEAR(text.Characters()[1].width, 250, 0.1);
    EXPECT_NEAR(text.Characters()[12].caret.x, 50, 0.1);

    // What only looks like a tag is text; unknown characters and invalid bytes do no harm.
    text.SetText("a < b <size=x> \xff \xF3\xB0\x80\x80");
    EXPECT_EQ(text.Characters().size(), Length(text.GetText()));
    EXPECT_GT(text.Characters()[6].width, 0);
    EXPECT_EQ(text.GetFont()->Advance(0xF0000, 100), 0);
    EXPECT_GT(text.GetFont()->Advance(0xA0, 100), 10);
}

TEST_F(TextTest, NoCutGoesThroughACharacter)
{
    const std::string text = "小🐱n";
    EXPECT_EQ(Cut(text, 0, 2), "小");
    EXPECT_EQ(Cut(text, 2, 2), "🐱n");
    EXPECT_EQ(Cut(text, 1, 2), "🐱");
    EXPECT_EQ(Cut(text, 3), "n");
    EXPECT_EQ(Cut(text, 4, 1) + Cut(text, 9), "");
}

TEST_F(TextTest, PicturesHaveNoOutline)
{
    At("ui").Add<Canvas>();
    Text& text = Write("🐱", { 300, 300 }, Alignment::Centre);
    text.SetFontSize(200);
    text.outline = { 1, 0, 1 };
    text.outlineWidth = 12;
    const Pixels picture = Picture();
    size_t seen = 0, outlined = 0;
    for (size_t i = 0; i < picture.data.size(); i += 4) {
        seen += picture.data[i] > 0;
        outlined += picture.data[i] == 255 && picture.data[i + 1] == 0 && picture.data[i + 2] == 255;
    }
    EXPECT_GT(seen, 1000u);
    EXPECT_EQ(outlined, 0u);
}

TEST_F(TextTest, WhatIsTooLongStaysInItsPlace)
{
    At("ui").Add<Canvas>();
    std::string words;
    while (words.size() < 5000)
        words += "小明在唱歌。";
    Text& text = Write(words, { 600, 200 }, Alignment::Centre);
    text.SetBestFit(true);
    text.SetMinSize(40);
    Frames();
    const Pixels picture = Picture();
    const auto IsWritten = [&picture](int from, int to) {
        const uint8_t* start = picture.At(0, from);
        return std::any_of(
            start, picture.At(0, to), [start](const uint8_t& c) { return c != start[(&c - start) % 4]; });
    };
    EXPECT_TRUE(IsWritten(440, 640));
    EXPECT_FALSE(IsWritten(0, 435) || IsWritten(645, 1079));
}

TEST_F(TextTest, WrapsAndFits)
{
    Text& text = Write("The little cat likes fish very much", { 400, 300 });
    const float whole = text.PreferredWidth();
    EXPECT_GT(whole, 400);
    EXPECT_EQ(text.Lines().size(), 2u);
    EXPECT_GT(text.Characters()[text.Lines()[1].first - 1].width, 0); // the space where it was broken
    EXPECT_EQ(text.HeightOf(text.GetText(), 400), text.PreferredHeight());
    EXPECT_FLOAT_EQ(text.WidthOf(text.GetText()), whole);

    text.GetNode().SetWidth(whole); // exactly as wide as it wants to be
    EXPECT_EQ(text.Lines().size(), 1u);

    // No-break spaces keep a blank in one piece.
    text.GetNode().SetWidth(400);
    text.SetText("The little cat " + Join(std::vector<std::string>(20, "\u00A0"), "") + " fish");
    EXPECT_EQ(text.Lines()[1].first, 15u);

    text.SetMinSize(20);
    text.SetMaxSize(300);
    text.SetBestFit(true);
    const float height = text.Lines().back().top + text.Lines().back().height;
    EXPECT_LE(height, 300);
    EXPECT_GT(height, 200);
    text.GetNode().SetSize({ 100, 20 });
    EXPECT_NEAR(text.Lines()[0].height, 25, 0.1); // never below the least size

    text.GetNode().SetSize({ 200, 200 });
    text.SetAlignment(Alignment::Centre);
    text.SetMaxSize(60);
    text.SetText("画蛇添足");
    EXPECT_EQ(text.Lines()[1].first, 2u) << "no character stands alone";
    text.SetText("my T-shirt");
    EXPECT_EQ(text.Lines()[1].first, 3u);
    text.SetMaxSize(76);
    text.SetText("消防车");
    EXPECT_EQ(text.Lines().size(), 1u) << "rather somewhat smaller";

    text.SetFontSize(40);
    text.SetMinSize(40);
    text.SetMaxSize(40);
    text.GetNode().SetSize({ 450, 300 });
    text.SetText("喜欢<size=90>BIG</size> <size=90>大象</size>小猫");
    EXPECT_FLOAT_EQ(text.Lines()[1].top + text.Lines()[1].height, text.PreferredHeight())
        << "lines that are about equally long are no higher";
}

TEST_F(TextTest, ShortChineseWordsStayWhole)
{
    Text& text = Write("", { 1000, 300 });
    text.SetFontSize(100);
    const auto lines = [&](std::string words, float width) {
        text.GetNode().SetWidth(width);
        text.SetText(std::move(words));
        std::vector<std::string> cut;
        for (size_t i = 0; i < text.Lines().size(); ++i) {
            const size_t start = text.Lines()[i].first;
            cut.push_back(Cut(text.GetText(), start,
                i + 1 < text.Lines().size() ? text.Lines()[i + 1].first - start : std::string::npos));
        }
        return Join(cut, "/");
    };
    EXPECT_EQ(lines("红苹果，自行车", 600), "红苹果，/自行车");
    EXPECT_EQ(lines("你好！", 250), "你/好！");
    EXPECT_EQ(lines("自行车", 250), "自行/车") << "rather torn than longer than its line";
}

// Chinese marks never begin a line here, so this one keeps two words together instead.
struct Keeper : Text {
    HAS_FIELDS
    void BeforeLayout() override
    {
        ++calls;
        if (Lines().size() > 1 && GetText().find('\n') == std::string::npos)
            SetText(Replace(GetText(), " likes", "\nlikes"));
    }
    int calls = 0;
};
FIELDS(Keeper, Text)

TEST_F(TextTest, AllSizesShareAFont) // to find one takes longer than a frame
{
    const Ptr<Font> font = Font::For("cat");
    const TextLayout small("cat", { .font = font, .size = 20 }), large("cat", { .font = font, .size = 90 });
    EXPECT_EQ(small.Glyphs()[0].font, large.Glyphs()[0].font);
    EXPECT_NEAR(large.Size().x / small.Size().x, 4.5, 0.001);
}

TEST_F(TextTest, AnOverrideSetsItsOwnText)
{
    Keeper& text = *At("ui").AddChild("text", { 300, 300 })->Add<Keeper>();
    text.SetText("The cat likes fish");
    EXPECT_EQ(text.Lines().size(), 2u);
    EXPECT_EQ(text.GetText(), "The cat\nlikes fish");
    EXPECT_EQ(text.calls, 2);
    Frames(3);
    EXPECT_EQ(text.calls, 2);
}

TEST_F(TextTest, ListenersCannotFeedThemselvesForEver)
{
    // Grows with its text up to a limit, then takes a smaller size.
    Text& text = Write("short", { 10, 60 });
    const Ptr<SizeFitter> fitter = text.GetNode().Add<SizeFitter>();
    int notices = 0;
    text.changed.Add(On(&text, [&] {
        ++notices;
        const bool wide = text.WidthOf(text.GetText()) > 300;
        fitter->SetWidth(wide ? Fit::Unconstrained : Fit::Preferred);
        text.SetFontSize(wide ? 20 : 44);
        if (wide)
            text.GetNode().SetWidth(300);
    }));
    Frames();
    EXPECT_FLOAT_EQ(text.GetNode().Width(), text.PreferredWidth());
    text.SetText("a text that is much too long for its place");
    Frames();
    EXPECT_EQ(text.GetNode().Width(), 300);
    EXPECT_EQ(text.FontSize(), 20);
    notices = 0;
    Frames(3);
    EXPECT_EQ(notices, 0);

    text.changed.RemoveAll();
    text.changed.Add(On(&text, [&] {
        ++notices;
        text.SetText(text.GetText() + "!");
    }));
    text.SetText("more");
    Frames(3);
    EXPECT_LT(notices, 50);
    EXPECT_TRUE(Logged("never settles"));
}

TEST_F(TextTest, FontsComeAndGoAtRunTime)
{
    // A font of the system under a name of its own.
    FcPattern* wanted = FcNameParse(reinterpret_cast<const FcChar8*>("Andika"));
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    FcPattern* found = FcFontMatch(nullptr, wanted, &result);
    FcChar8* path = nullptr;
    FcPatternGetString(found, FC_FILE, 0, &path);
    std::ifstream file(reinterpret_cast<const char*>(path), std::ios::binary);
    const std::string content(std::istreambuf_iterator<char>(file), {});
    FcPatternDestroy(found);
    FcPatternDestroy(wanted);
    WriteFile("lesson.ttf",
        Replace(content, std::string_view("\0A\0n\0d\0i\0k\0a", 12), std::string_view("\0L\0e\0s\0s\0o\0n", 12)));
    WriteFile("broken.ttf", "no font");
    WriteFile("named.font", "Lesson\n");

    Text& text = Write("apple", { 600, 100 });
    const float andika = text.PreferredWidth();
    text.SetFont(Resources::Load<Font>("named"));
    const float without = text.PreferredWidth();
    EXPECT_NE(without, andika);

    Ptr<Font> lesson = Resources::Load<Font>("lesson");
    ASSERT_TRUE(lesson);
    text.SetFont(lesson);
    EXPECT_FLOAT_EQ(text.PreferredWidth(), andika);
    Picture();
    lesson->Destroy();
    Frames(2);
    EXPECT_FLOAT_EQ(text.PreferredWidth(), andika); // with what the player has
    Picture();
    text.SetFont(Resources::Load<Font>("named"));
    EXPECT_FLOAT_EQ(text.PreferredWidth(), without);

    EXPECT_FALSE(Resources::Load<Font>("broken"));
    EXPECT_TRUE(Logged("broken.ttf: no font that can be used"));
}

}
}
