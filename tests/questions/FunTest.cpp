#include "engine/core/Random.h"
#include "engine/motion/Figure.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/fun/EnterModuleUI.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QFunBaseUI.h"

namespace QuillbayTemplate {
namespace {

class FunTest : public LessonTest {
protected:
    // An activity whose questions are the given words, and an ordinary question after it.
    void Begin(const std::string& page, const std::string& resources, const std::vector<std::string>& words = { "大" })
    {
        std::string questions;
        for (const std::string& word : words) {
            questions += Format(R"({0}{"DataClassName": "DataSingleSelect", "LogicClassName": "LeadingEduLogic",
                "PrefabName": "{1}", "QType": "1", "ConfigAnswer": "{2}", "OptionDataList": [{"Option": "{2}"}]})",
                questions.empty() ? "" : ",", page, word);
        }
        StartLesson(Format(R"({"DataClassName": "FunLeadingEduData", "LogicClassName": "FunLeadingEduLogic",
            "PrefabName": "QTypePrefab/FunLeadingEduUI", "FunEventData": {"StartTsAudio": "tapTheGifts",
            "BgAudio": "meadowMusic", "ResourcesListData": [{0}]}, "QuestionList": [{1}]})",
            resources, questions));
    }
    void StartLesson(const std::string& activity)
    {
        Start(Format(R"({"WorkList": [{"Data": {0}}, {"Data": {"DataClassName": "DataSimple", "LogicClassName":
            "SingleLogic", "PrefabName": "SimplePrefab/SinglePictureUI", "QType": "1", "PanelType": "4",
            "ConfigAnswer": "after", "OptionDataList": [{"Option": "after"}, {"Option": "other"}]}}]})",
            activity));
    }
    static std::string Thing(int type, const std::string& figure, const std::string& position, const char* more = "")
    {
        return Format(R"({"ResourcesType": {0}, "SourceType": 1, "ResourcePath": "Figures/Games/{1}",
            "Position": "{2}"{3}})",
            type, figure, position, more);
    }
    template<class T>
    Ptr<T> Page() const
    {
        return Top() ? Top()->GetNowShowUI().As<T>() : nullptr;
    }
    bool ComesAfter(Seconds atMost = 60s)
    {
        return PlayUntil(
            [] { return Pupil::Question() && Pupil::Question()->SimpleData->ConfigAnswer == "after"; }, atMost);
    }
    Ptr<Node> Item(int index) const { return &Page<QFunSecondBaseUI>()->Scene()->ItemList[index]->GetNode(); }
    float Word() const { return Page<EnterUI>()->ShowAnswerGroup->alpha; }
    std::vector<std::string> Music() const
    {
        std::vector<std::string> heard = Playing();
        std::erase_if(heard, [](const std::string& name) { return name != "meadowMusic"; });
        return heard;
    }

    const std::string rabbit = Thing(1, "rabbit", "-60000&-30000", R"(, "idleAnimationList": {"0": [{"AniName": "idle",
        "LoopTime": -1}]}, "endAnimationList": {"0": [{"AniName": "cheer"}]})");
    const std::string hand = Thing(1, "hand", "", R"(, "rightAnswerAnimationList": {"0": [{"AniName": "tap"}]})");
    const std::string twoSteps = R"(, "rightAnswerAnimationList": {"0": [{"AniName": "wobble"}, {"AniName": "open"}]})";
    const std::string gifts = Thing(2, "gift", "", twoSteps.c_str()) + "," + Thing(2, "gift", "", twoSteps.c_str())
        + R"(,{"ResourcesType": 6, "Position": "0&-20000"}, {"ResourcesType": 6, "Position": "40000&-20000"})";
};

TEST_F(FunTest, ThingsAreTappedStepByStep)
{
    Begin("EnterModuleUI", rabbit + "," + hand + "," + gifts, { "大", "小" });
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<EnterModuleUI> page = Page<EnterModuleUI>();
    const Ptr<Node> first = Item(0), second = Item(1), pointer = &page->Scene()->Guide(1)->GetNode();
    EXPECT_EQ(second->LocalPosition(), Vec3(400, -200));
    EXPECT_EQ(Music().size(), 1u);
    EXPECT_FALSE(pointer->IsShown());

    Tap(*first);
    Tap(*first); // it is not ready again
    Play(0.3s);
    EXPECT_EQ(page->ShowOption->GetText(), "大");
    EXPECT_EQ(Word(), 1);
    EXPECT_EQ(first->Get<Figure>()->Current()->name, "wobble");
    Play(0.8s);
    EXPECT_EQ(Word(), 0);
    Play(2.2s);
    EXPECT_TRUE(pointer->IsShown()) << "nobody has touched anything for three seconds";
    EXPECT_EQ(pointer->LocalPosition(), first->LocalPosition()) << "that one was begun";
    Picture("fun-tap-hint");
    Play(1.5s);
    EXPECT_FALSE(pointer->IsShown());
    Tap(*first);
    Play(1s);
    Tap(*first);
    EXPECT_EQ(Word(), 0) << "it has done all that it does";

    Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return IsOpen(UIName::StarPanel); }));
    ASSERT_TRUE(PlayUntil([page] { return !page || page->ShowOption->GetText() == "小"; }));
    ASSERT_EQ(Page<EnterModuleUI>(), page) << "one page plays all questions";
    EXPECT_EQ(page->WholeLogic->GetQuestionType(), QuillbayConstant::FunNowType::End);
    Answer(true);
    EXPECT_TRUE(ComesAfter());
    EXPECT_FALSE(page);
    EXPECT_TRUE(Music().empty());
}

TEST_F(FunTest, WhoNeverBeginsIsHelped)
{
    Begin("EnterModuleUI", rabbit + "," + hand + "," + gifts);
    EXPECT_TRUE(ComesAfter(120s));
}

// Lessons are written by people, and figures get lost.
TEST_F(FunTest, ThinDataDoNotHoldUpTheLesson)
{
    const std::string lost = Thing(2, "lost", "", twoSteps.c_str());
    struct {
        std::string resources;
        std::vector<const char*> complaints;
    } const cases[] = {
        { "", { "nothing to be set going" } },
        { rabbit, { "nothing to be set going" } },
        { gifts, {} },
        { Thing(2, "gift", ""), {} }, // without a single step
        { lost, { "lost", "nothing to be set going" } },
        { gifts + "," + lost, { "lost" } },
        { R"({"ResourcesType": 2, "ResourcePath": "Course/apple", "Position": "0&0"})", {} },
    };
    for (const auto& thin : cases) {
        SCOPED_TRACE(thin.resources);
        Begin("EnterModuleUI", thin.resources);
        if (thin.complaints.empty() || thin.resources.find("gift") != std::string::npos)
            Answer(true);
        EXPECT_TRUE(ComesAfter());
        for (const char* complaint : thin.complaints)
            EXPECT_TRUE(Logged(complaint)) << complaint;
        OpenStage();
        Play(1s);
    }

    const char* const broken[] = {
        R"({"DataClassName": "FunLeadingEduData", "LogicClassName": "FunLeadingEduLogic", "FunEventData": null,
            "PrefabName": "QTypePrefab/FunLeadingEduUI", "QuestionList": null})",
        R"({"DataClassName": "FunLeadingEduData", "LogicClassName": "FunSingleAutoLogic",
            "PrefabName": "QTypePrefab/FunSingleAutoSelectUI", "QuestionList": [{"PrefabName": "EnterModuleUI"}]})",
        R"({"DataClassName": "DataSimple", "LogicClassName": "FunDrawLogic", "PrefabName": "QTypePrefab/FunDrawUI"})",
    };
    for (const char* activity : broken) {
        SCOPED_TRACE(activity);
        StartLesson(activity);
        EXPECT_TRUE(ComesAfter());
        EXPECT_TRUE(Logged("an activity has no question"));
        OpenStage();
    }
}

TEST_F(FunTest, ActivitiesFollowEachOther)
{
    const std::string activity = Format(R"({"Data": {"DataClassName": "FunLeadingEduData", "LogicClassName":
        "FunLeadingEduLogic", "PrefabName": "QTypePrefab/FunLeadingEduUI", "FunEventData": {"ResourcesListData":
        [{"ResourcePath": "meadowBg"}, {0}]}, "QuestionList": [{"LogicClassName": "LeadingEduLogic", "PrefabName":
        "EnterModuleUI"}]}})",
        Thing(2, "gift", ""));
    Start(Format(R"({"WorkList": [{0}, {0}, {0}]})", activity));
    for (int i = 0; i < 3; ++i) {
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        EXPECT_EQ(Top()->GetNode().Find("Background")->Get<Image>()->GetSprite()->name, "meadowBg");
        EXPECT_EQ(At("ui/shown/QuestionSimpleMgr").Children().size(), 2u);
        Answer(true);
        ASSERT_TRUE(PlayUntil([i] { return LogicMng::Instance()->NowIndex() == i + 1; }));
    }
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
}

// Whatever is touched, and whenever the lesson goes on without it.
TEST_F(FunTest, NothingIsLeftOfAnActivityThatIsInterrupted)
{
    for (const Seconds time : std::vector<Seconds> { 0.1s, 1.2s, 4s, 7s, 9s, 14s }) {
        SCOPED_TRACE(time.count());
        Begin("EnterModuleUI", rabbit + "," + hand + "," + gifts, { "大", "小" });
        const double end = Clock::Time() + time.count();
        while (Clock::Time() < end) {
            const Vec2 size = Screen::Size();
            for (int finger = 0; finger < 3; ++finger) {
                const Vec2 place { size.x * float(RandomFraction()), size.y * float(RandomFraction()) };
                RandomFraction() < 0.5 ? Pointer::Press(place, finger) : Pointer::Release(place, finger, true);
            }
            Frames();
        }
        for (int finger = 0; finger < 3; ++finger)
            Pointer::Release({}, finger, true);
        LogicMng::Instance()->StartNextQuestion();
        EXPECT_TRUE(ComesAfter());
        EXPECT_TRUE(Music().empty());
        Play(9s);
        EXPECT_EQ(LogicMng::Instance()->NowIndex(), 1);
        OpenStage();
    }
}

}
}
