#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/LogicMng.h"
#include "lesson/SingleLogic.h"
#include "lessons/Lesson.h"
#include "questions/choice/SinglePictureItem.h"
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
    Node& SoundButton() { return *Top()->GetNode().Find("Question/Sound/Button"); }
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
        Ask(expected.screen, expected.panelType, "苹果，梨", expected.sound);
        EXPECT_EQ(Heard(), expected.stem);
        const bool isEnglish = std::string_view(expected.screen).find("English") != std::string_view::npos;
        EXPECT_EQ(Shown("Question/Word"), !expected.isRead ? "" : isEnglish ? "苹果,梨" : "苹果，梨");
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

TEST_F(ChoiceTest, PinyinHasAPlaceOfItsOwn)
{
    Ask("SinglePictureUI", 6, "ping2guo3");
    EXPECT_EQ(Shown("Question/PinYin"), "ping2guo3");
    EXPECT_EQ(Shown("Question/Word"), "");
}

TEST_F(ChoiceTest, WhatIsTooWideGetsSmaller)
{
    Ask("SinglePictureUI", 6, "小明和小红在公园里一边唱歌一边跳舞。");
    Picture("choice-long");
    for (const char* part : { "Question", "Options", "Introduction" }) {
        const Ptr<Node> node = Top()->GetNode().Find(part);
        EXPECT_LE(node->Width() * node->Scale().x, 1825) << part;
    }
    EXPECT_LT(Top()->GetNode().Find("Question")->Scale().x, 1);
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
    for (const Ptr<ChoiceItem>& item : Top()->GetNode().AllBelow<ChoiceItem>())
        item->ThisBtn->Click();
    SoundButton().Get<Button>()->Click();
    EXPECT_EQ(logic->GetClickNum(), 2);
    EXPECT_EQ(Heard(), "error+right");
}

}
}
