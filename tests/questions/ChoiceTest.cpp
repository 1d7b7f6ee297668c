#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/LogicMng.h"
#include "lesson/OptionCard.h"
#include "lesson/SingleLogic.h"
#include "lessons/Lesson.h"
#include "questions/choice/SinglePictureUI.h"

namespace QuillbayTemplate {
namespace {

class ChoiceTest : public LessonTest {
protected:
    // "readWord" is the question, "pingguo" what the right option says.
    void Ask(const char* screen, int panelType, const char* answer = "苹果", const char* sound = "readWord")
    {
        Start(Format(R"({"WorkList": [{"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic",
            "PrefabName": "SimplePrefab/{0}", "QType": "1", "PanelType": "{1}", "ConfigAnswer": "{2}",
            "BgName": "bg_0", "QuestionSound": "{3}", "OptionDataList": [
                {"Option": "{2}", "PicName": "apple", "AudioName": "pingguo"}, {"Option": "鱼"}, {"Option": "书"}]}}]})",
            screen, panelType, answer, sound));
        PlayUntil([] { return bool(Pupil::Question()); });
        Frames();
    }
    std::string Heard() { return Join(Playing(), "+"); }
    std::string Shown(const char* path)
    {
        const Ptr<Text> text = Top()->GetNode().Find(path)->Get<Text>();
        return text->GetNode().IsVisible() ? text->GetText() : "";
    }
    Node& SoundButton() { return *Top()->GetNode().Find("Page/Question/Sound"); }
};

TEST_F(ChoiceTest, EachScreenSaysWhatItShould)
{
    struct {
        const char* screen;
        int panelType;
        const char* sound;
        // At the start, on the sound button, after a wrong tap.
        const char *stem, *repeated, *afterWrong;
        bool isRead;
    } const cases[] = {
        { "SinglePictureUI", 4, "readWord", "readWord", "pingguo", "pingguo", false },
        { "SinglePictureUI", 4, "", "pingguo", "pingguo", "pingguo", false },
        { "SinglePictureUI", 6, "readWord", "readWord", "readWord", "", true },
        { "SinglePictureUI", 6, "", "", "", "", true },
        { "NewSinglePictureUI", 6, "readWord", "readWord", "readWord", "", true },
        { "EnglishSinglePictureUI", 3004, "", "pingguo", "pingguo", "pingguo", false },
        { "EnglishSinglePictureUI", 3006, "readWord", "readWord", "pingguo", "", true },
        { "EnglishSinglePictureUI", 6, "readWord", "readWord", "readWord", "", true },
        { "NewEnglishSinglePictureUI", 6, "readWord", "readWord", "pingguo", "pingguo", false },
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(Format("{0} {1} {2}", expected.screen, expected.panelType, expected.sound));
        const bool isEnglish = std::string_view(expected.screen).find("English") != std::string_view::npos;
        Ask(expected.screen, expected.panelType, isEnglish ? "apple，pear" : "苹果，梨", expected.sound);
        EXPECT_EQ(Heard(), expected.stem);
        EXPECT_EQ(Shown("Page/Question/Text"), !expected.isRead ? "" : isEnglish ? "apple,pear" : "苹果，梨");
        EXPECT_EQ(SoundButton().IsVisible(), !expected.isRead || *expected.stem);
        if (SoundButton().IsVisible()) {
            Play(5s);
            EXPECT_FALSE(SoundButton().Find("Face/Playing")->IsVisible());
            Tap(SoundButton());
            EXPECT_EQ(Heard(), expected.repeated);
            EXPECT_TRUE(SoundButton().Find("Face/Playing")->IsVisible());
        }
        Answer(false);
        EXPECT_EQ(Heard(), "error");
        PlayUntil([this] { return Heard() != "error"; });
        EXPECT_EQ(Heard(), expected.afterWrong);
        OpenStage();
        Play(5s);
    }
}

// Screens that are only described: each can be played, and says "error" and "right" at the right moments.
TEST_F(ChoiceTest, DescribedScreensArePlayed)
{
    for (const char* screen : { "SingleWordUI", "WordToWordUI", "SoundToSoundUI" }) {
        SCOPED_TRACE(screen);
        Ask(screen, 1);
        Picture(Format("choice-{0}", screen));
        Answer(false);
        EXPECT_NE(Heard().find("error"), std::string::npos);
        Play(2s);
        Answer(true);
        EXPECT_NE(Heard().find("right"), std::string::npos);
        Picture(Format("choice-{0}-right", screen), { 1440, 1080 });
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
        OpenStage();
    }
}

// Whatever a lesson says, all of it can be read, and nothing lies on anything else.
TEST_F(ChoiceTest, ThereIsRoomForEverything)
{
    std::string options;
    for (int i = 0; i < 12; ++i)
        options += Format(R"(, {"Option": "{0}", "PicName": "fish"})", i);
    std::string longText;
    for (int i = 0; i < 6; ++i)
        longText += "小明和小红在公园里一边唱歌一边跳舞。";
    for (const auto& [words, introduction, more] : { std::tuple(std::string("苹果"), std::string("选一选"), options),
             std::tuple(longText, longText.substr(0, 120), std::string()),
             std::tuple(longText, longText.substr(0, 60), options) }) {
        OpenStage();
        Start(Format(R"({"WorkList": [{"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic",
            "PrefabName": "SimplePrefab/NewSinglePictureUI", "QType": "1", "PanelType": "6", "ConfigAnswer": "{0}",
            "IntroduceMsg": "{1}", "OptionDataList": [{"Option": "{0}", "PicName": "apple"}, {"Option": "鱼"}{2}]}}]})",
            words, introduction, more));
        PlayUntil([] { return bool(Pupil::Question()); });
        Frames(2);
        const auto Edges = [&](const char* path) {
            const Ptr<Node> node = Top()->GetNode().Find(path);
            const Rect rect = node->LocalRect();
            const Vec3 low = node->FromLocal({ rect.x, rect.y }), high = node->FromLocal({ rect.Right(), rect.Top() });
            return Rect { low.x, low.y, high.x - low.x, high.y - low.y };
        };
        const Rect question = Edges("Page/Question"), cards = Edges("Page/Options"), what = Edges("Introduction");
        EXPECT_GE(question.y, cards.Top());
        EXPECT_GE(what.y, question.Top());
        EXPECT_GE(cards.y, -540);
        for (const Ptr<OptionCard>& card : Top()->GetNode().AllBelow<OptionCard>())
            EXPECT_LE(std::abs(card->GetNode().RootPosition().x)
                    + card->GetNode().Width() * card->GetNode().RootScale().x / 2,
                913);
        for (const Ptr<Text>& text : Top()->GetNode().AllBelow<Text>()) {
            const float lines = float(text->Lines().size());
            EXPECT_LE(lines * text->Lines()[0].height, text->GetNode().Height() + 2) << text->GetText();
        }
        Picture(Format("choice-room-{0}", words.size() + more.size()));
    }
}

TEST_F(ChoiceTest, AQuestionEndsOnce)
{
    Ask("SinglePictureUI", 4);
    const Ptr<SingleLogic> logic = LogicMng::Instance()->FindLogic("SingleLogic").As<SingleLogic>();
    const auto Extra = [&] { return ToJson(logic->GetSimpleExtra()); };
    EXPECT_EQ(logic->CalculateStarNum(), 0);
    EXPECT_EQ(Extra(), R"({"cnt":"0","errCnt":"0"})");
    Answer(false);
    Answer(true);
    EXPECT_EQ(Extra(), R"({"cnt":"2","errCnt":"1"})");
    EXPECT_EQ(logic->SetCommitContent(), "苹果");
    EXPECT_EQ(logic->GetReportPicPath(), "Resources/Sprites/apple.png");
    EXPECT_EQ(logic->GetDimensionVal(), 0);
    // The tap comes too late, and so does the sound button.
    for (const Ptr<OptionCard>& item : Top()->GetNode().AllBelow<OptionCard>())
        item->ThisBtn->Click();
    SoundButton().Get<Button>()->Click();
    EXPECT_EQ(logic->GetClickNum(), 2);
    EXPECT_EQ(Heard(), "error+right");
}

}
}
