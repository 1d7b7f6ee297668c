#include "engine/core/Pattern.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/LogicMng.h"
#include "lesson/OptionCard.h"
#include "lesson/SingleLogic.h"
#include "lessons/Lesson.h"
#include "pupil/ChoosingSkill.h"
#include "questions/choice/CommitUI.h"

namespace QuillbayTemplate {
namespace {

class ChoiceTest : public LessonTest {
protected:
    // "readWord" is the question, "pingguo" what the right option says.
    void Ask(const std::string& screen, int panelType, const char* answer = "苹果", const char* sound = "readWord",
        const char* question = "")
    {
        Start(Format(R"({"WorkList": [{"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic",
            "PrefabName": "SimplePrefab/{0}", "QType": "1", "PanelType": "{1}", "ConfigAnswer": "{2}",
            "BgName": "bg_0", "QuestionSound": "{3}", "Question": "{4}", "OptionDataList": [
                {"Option": "{2}", "PicName": "apple", "AudioName": "pingguo"}, {"Option": "鱼"}, {"Option": "书"}]}}]})",
            screen, panelType, answer, sound, question));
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

TEST_F(ChoiceTest, AFingerThatSlipsOnACardHasTappedIt)
{
    Ask("SinglePictureUI", 4);
    const Ptr<QSimpleBaseUI> screen = Pupil::Question();
    const Ptr<OptionCard> card = FindOption(screen->GetNode(), true);
    Drag(card->GetNode(), Vec2 { 300, -300 });
    EXPECT_FALSE(screen->ThisQIsOver);
    Play(1s);
    Drag(card->GetNode(), Vec2 { 40, 0 });
    EXPECT_TRUE(screen->ThisQIsOver);
}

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
        { "TextToPictureUI", 6, "readWord", "readWord", "readWord", "", true },
        { "EnglishTextToPictureUI", 3006, "", "", "", "", true },
        { "NewSingleWordUI", 1, "readWord", "readWord", "pingguo", "pingguo", false },
        { "SingleMoreWordUI", 35, "", "pingguo", "pingguo", "pingguo", false },
        { "NewSinglePictureToSelectUI", 8, "readWord", "readWord", "readWord", "readWord", false },
        { "SoundToSoundUI", 37, "readWord", "readWord", "readWord", "", false },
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

// Whatever screen a lesson may name is there, and nothing in it is left open.
TEST_F(ChoiceTest, EveryTemplateIsWhole)
{
    int screens = 0;
    for (const std::string folder : { "UI/", "UI/SimplePrefab/" }) {
        for (const std::string& file : Files::FilesIn(Files::Join(Folders::Assets(), folder))) {
            const Ptr<Node> screen = Templates::Load(folder + Files::Stem(file));
            ASSERT_TRUE(screen) << file;
            if (const Ptr<ChoiceUI> choice = screen->Get<ChoiceUI>()) {
                EXPECT_TRUE(choice->Parent && choice->Item) << file;
                ++screens;
            }
        }
    }
    EXPECT_GT(screens, 50);
}

TEST_F(ChoiceTest, ScreensWithTheirOwnWordsAndSoundsSayWhatIsRight)
{
    for (const char* screen : { "SingleWordUI", "WordToWordUI", "SoundToSoundUI", "SentenceToPicUI" }) {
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
    struct {
        const char* screen;
        std::string words, introduction, more;
    } const cases[] = {
        { "NewSinglePictureUI", "苹果", "选一选", options },
        { "NewSinglePictureUI", longText, longText.substr(0, 120), "" },
        { "NewSinglePictureUI", longText, longText.substr(0, 60), options },
        { "NewSinglePictureToSelectUI", longText, "选一选", options },
        { "NewSinglePictureToSelectUI", "苹果", "选一选",
            Replace(options, R"("Option": ")", R"("Option": "小明和小红在公园里一边唱歌。)") },
        { "SentenceToPicUI", longText, "选一选", "" },
    };
    for (const auto& [screen, words, introduction, more] : cases) {
        OpenStage();
        Start(Format(R"({"WorkList": [{"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic",
            "PrefabName": "SimplePrefab/{3}", "QType": "1", "PanelType": "6", "ConfigAnswer": "{0}",
            "Question": "{0}", "IntroduceMsg": "{1}", "OptionDataList": [{"Option": "{0}", "PicName": "apple"}, {"Option": "鱼"}{2}]}}]})",
            words, introduction, more, screen));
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
            if (text->Lines().empty())
                continue;
            const TextLayout::Line& last = text->Lines().back();
            EXPECT_LE(last.top + last.height, text->GetNode().Height() + 2) << text->GetText();
        }
        Picture(Format("choice-room-{0}-{1}", screen, words.size() + more.size()));
    }
}

TEST_F(ChoiceTest, NothingIsLeftEmpty)
{
    // An option whose picture is missing shows its word.
    for (const char* screen : { "SinglePictureUI", "SentenceToPicUI" }) {
        OpenStage();
        Ask(screen, 4);
        for (const Ptr<OptionCard>& card : Top()->GetNode().AllBelow<OptionCard>())
            EXPECT_EQ(card->ShowMsg->GetText(), card->ShowPic->GetSprite() ? "" : card->OptionData->Option) << screen;
    }
    // There is no paper for a question without words and picture.
    OpenStage();
    Start(R"({"WorkList": [{"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic", "QType": "1",
        "PrefabName": "SimplePrefab/NewSinglePictureToSelectUI", "PanelType": "8", "OptionDataList": [{"IsAnswer": true}]}}]})");
    PlayUntil([] { return bool(Pupil::Question()); });
    EXPECT_FALSE(Top()->GetNode().Find("Page/Question/Paper")->IsShown());
    // A question to be heard that has no sound, or one that is missing, is read, whatever introduces it.
    OpenStage();
    Start(R"({"WorkList": [{"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic", "QType": "1",
        "PrefabName": "SimplePrefab/NewSinglePictureUI", "PanelType": "4", "Question": "Who says moo?",
        "IntroduceSound": "turnAndFind", "QuestionSound": "nobodyRecordedIt", "OptionDataList": [
            {"Option": "cow", "IsAnswer": true}, {"Option": "pig"}]}}]})");
    PlayUntil([] { return bool(Pupil::Question()); });
    EXPECT_EQ(Shown("Page/Question/Text"), "Who says moo?");
    while (Logged("资源不是随包资源") || Logged("there is no sound nobodyRecordedIt"))
        ;
    // So is the right option, also where only its mark tells which one that is, but not above the same words.
    for (const auto& [screen, text] : { std::pair("TextToPictureUI", "cow"), { "SingleWordUI", "" } }) {
        OpenStage();
        Start(Format(
            R"({"WorkList": [{"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic", "QType": "1",
            "PrefabName": "SimplePrefab/{0}", "PanelType": "6", "OptionDataList": [
                {"Option": "cow", "IsAnswer": true}, {"Option": "pig"}]}}]})",
            screen));
        PlayUntil([] { return bool(Pupil::Question()); });
        EXPECT_EQ(Shown("Page/Question/Text"), text);
    }
    // The place of a word stays on the paper, however long the word is.
    std::string sentence;
    for (int i = 0; i < 9; ++i)
        sentence += "my brother eats an apple ";
    OpenStage();
    Ask("NewEnSinglePictureToSelectNullUI", 3007, sentence.c_str(), "", "Look: _.");
    Frames(2);
    const Node& words = *Top()->GetNode().Find("Page/Question/Paper/Sentence");
    EXPECT_LE(words.Child(0)->Width(), words.Width());
}

TEST_F(ChoiceTest, AMissingWordHasItsPlace)
{
    struct {
        const char* screen;
        int panelType;
        const char *question, *answer, *shown; // "[]" is the place
    } const cases[] = {
        { "SinglePictureToSelectNullUI", 7, "我喜欢吃苹果。", "苹果", "我喜欢吃[]。" },
        { "SinglePictureToSelectNullUI", 7, "大象的鼻子很大。", "大", "[]象的鼻子很大。" },
        { "SinglePictureToSelectNullUI", 7, "我喜欢吃_。", "苹果", "我喜欢吃[]。" },
        { "SinglePictureToSelectNullUI", 7, "我喜欢吃鱼。", "苹果", "我喜欢吃鱼。" },
        { "SinglePictureToSelect", 7, "苹果和苹果", "苹果", "[]和苹果" },
        { "SinglePictureToSelect", 3007, "I eat it.", "it", "I eat []." },
        { "SinglePictureToSelect", 3007, "This is it.", "is", "This [] it." },
        { "SinglePictureToSelect", 3007, "You can't, I can.", "can", "You can't, I []." },
        { "SinglePictureToSelect", 8, "这是苹果吗？", "苹果", "这是苹果吗？" },
        { "NewSinglePictureToSelectUI", 8, "This is ___", "it", "This is ___" },
        { "NewEnSinglePictureToSelectNullUI", 3007, "I eat it，___ and _.", "it", "I eat it,[] and ." },
        { "NewEnSinglePictureToSelectNullUI", 3007, "I eat it.", "it", "I eat it." },
        { "EnSinglePictureToSelectUI", 3007, "I eat _.", "it", "I eat []." },
        { "EnSinglePictureToSelectUI", 3008, "I eat it.", "it", "" },
        { "SinglePictureToSelect", 3008, "What is it?", "it", "What is it?" },
    };
    static const Pattern room("<space=[^>]*>");
    for (const auto& expected : cases) {
        SCOPED_TRACE(Format("{0} {1}", expected.screen, expected.question));
        Ask(expected.screen, expected.panelType, expected.answer, "readWord", expected.question);
        EXPECT_EQ(room.Replace(Shown("Page/Question/Paper/Sentence"), "[]"), expected.shown);
        const bool hasPlace = std::string_view(expected.shown).find("[]") != std::string_view::npos;
        Answer(true);
        EXPECT_EQ(hasPlace ? Shown("Page/Question/Paper/Sentence/Blank/Word/Text") : expected.answer, expected.answer);
        OpenStage();
    }
    EXPECT_TRUE(Logged("中文填空模板，题干里面不包括答案"));
}

TEST_F(ChoiceTest, AChosenOptionSaysItself)
{
    const auto Cards = [this](bool right) {
        List<Ptr<OptionCard>> cards = Top()->GetNode().AllBelow<OptionCard>();
        std::erase_if(cards, [right](const Ptr<OptionCard>& card) { return card->OptionData->IsAnswer != right; });
        return cards;
    };
    const auto Clicks = [] { return LogicMng::Instance()->FindLogic("SingleLogic")->GetClickNum(); };

    // Judged at once, and not again while the pupil hears that it is wrong.
    Ask("SentenceToPicUI", 46);
    const Ptr<OptionCard> wrong = Cards(false)[0];
    Tap(wrong->GetNode());
    Tap(wrong->GetNode());
    EXPECT_EQ(Clicks(), 1);
    Play(2s);
    Tap(wrong->GetNode());
    EXPECT_EQ(Clicks(), 2);
    Tap(Cards(true)[0]->GetNode());
    EXPECT_NE(Heard().find("pingguo"), std::string::npos);

    // Judged by a button.
    OpenStage();
    Ask("SoundToSoundUI", 37);
    const Ptr<Button> commit = Top().As<CommitUI>()->CommitBtn;
    EXPECT_FALSE(commit->interactable);
    Tap(Cards(true)[0]->GetNode());
    EXPECT_NE(Heard().find("pingguo"), std::string::npos);
    EXPECT_EQ(Clicks(), 0);
    Tap(Cards(false)[0]->GetNode());
    Tap(commit->GetNode());
    EXPECT_EQ(Clicks(), 1);
    EXPECT_FALSE(commit->interactable || Top().As<CommitUI>()->IsCanCtrl);
    Play(2s);
    EXPECT_FALSE(commit->interactable);
    EXPECT_TRUE(Top().As<CommitUI>()->IsCanCtrl);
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
