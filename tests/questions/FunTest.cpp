#include "engine/motion/Figure.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/LogicMng.h"
#include "lesson/SimpleBaseLogic.h"
#include "lessons/Lesson.h"
#include "questions/fun/CatchDollMgr.h"
#include "questions/fun/EnterDragModuleUI.h"
#include "questions/fun/EnterModuleUI.h"
#include "questions/fun/FunLeadingEduCatchDoll.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/FunSelectCourseUI.h"
#include "questions/fun/SingleWordGuideCtrl.h"
#include "questions/fun/WordPlate.h"

namespace QuillbayTemplate {
namespace {

class FunTest : public LessonTest {
protected:
    // An activity whose questions are the given words.
    static std::string Activity(
        const std::string& page, const std::string& resources, const std::vector<std::string>& words = { "大" })
    {
        std::vector<std::string> questions;
        for (const std::string& word : words) {
            questions.push_back(Format(R"({"DataClassName": "DataSingleSelect", "LogicClassName": "LeadingEduLogic",
                "PrefabName": "{0}", "QType": "1", "ConfigAnswer": "{1}", "OptionDataList": [{"Option": "{1}"}]})",
                page, word));
        }
        return Format(R"({"DataClassName": "FunLeadingEduData", "LogicClassName": "FunLeadingEduLogic",
            "PrefabName": "QTypePrefab/FunLeadingEduUI", "FunEventData": {"StartTsAudio": "tapTheGifts",
            "BgAudio": "meadowMusic", "ResourcesListData": [{0}]}, "QuestionList": [{1}]})",
            resources, Join(questions, ","));
    }
    // A lesson with these, and an ordinary question after them.
    void Begin(const std::vector<std::string>& activities)
    {
        std::string entries;
        for (const std::string& activity : activities)
            entries += Format(R"({"Data": {0}},)", activity);
        Start(Format(R"({"WorkList": [{0} {"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic",
            "PrefabName": "SimplePrefab/SinglePictureUI", "QType": "1", "PanelType": "4", "ConfigAnswer": "after",
            "OptionDataList": [{"Option": "after"}, {"Option": "other"}]}}]})",
            entries));
    }
    void Begin(const std::string& page, const std::string& resources, const std::vector<std::string>& words = { "大" })
    {
        Begin({ Activity(page, resources, words) });
    }
    static std::string Thing(
        int type, const std::string& figure, const std::string& position, const std::string& more = "")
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
    static bool IsAfter() { return Pupil::Question() && Pupil::Question()->SimpleData->ConfigAnswer == "after"; }
    bool ComesAfter(Seconds atMost = 60s) { return PlayUntil(&IsAfter, atMost); }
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

// A guide is mirrored, never upside down; only at its entrance it keeps its stand.
TEST_F(FunTest, GuidesLookWhereTheyGo)
{
    Show("<Node name='screen'><BaseUI/><Node name='guide'><SingleWordGuideCtrl/></Node></Node>");
    const Ptr<SingleWordGuideCtrl> guide = At("screen/guide").Get<SingleWordGuideCtrl>();
    const auto data = std::make_shared<TemplateResourcesData>();
    data->ResourcePath = "Figures/Games/rabbit";
    data->SourceType = QuillbayConstant::SourceType::Spine;
    const auto way = std::make_shared<SpineAniData>();
    way->PathData = std::make_shared<PathData>();
    way->PathData->PathDataList = { "-10000&0" };
    way->PathData->DurationTime = 1;
    data->startAnimationList["0"] = data->idleAnimationList["0"] = { way };
    guide->Init(data, At("screen").Get<BaseUI>());

    guide->PlayMoveIn();
    Play(0.5s);
    EXPECT_EQ(guide->GetNode().Scale(), Vec3(1, 1, 1));
    Play(0.6s);
    const Task<> idle = guide->PlayIdleAni();
    Play(0.5s);
    EXPECT_EQ(guide->GetNode().Scale(), Vec3(-1, 1, 1));
    Play(0.6s);
    EXPECT_TRUE(idle.IsDone());
    EXPECT_EQ(guide->GetNode().LocalPosition(), Vec3(-200, 0));
    const Task<> hop = guide->PlaySuccessAni();
    Play(0.4s);
    EXPECT_GT(guide->GetNode().LocalPosition().y, 15);
    Play(0.2s);
    EXPECT_TRUE(hop.IsDone());
    EXPECT_EQ(guide->GetNode().LocalPosition(), Vec3(-200, 0));

    guide->PlayMoveInAni();
    Play(0.5s);
    const auto cheer = std::make_shared<SpineAniData>(), wait = std::make_shared<SpineAniData>();
    cheer->AniName = "cheer";
    wait->AniName = "idle";
    data->rightAnswerAnimationList["0"] = { cheer };
    data->idleAnimationList["0"] = { wait };
    const Task<> joy = guide->PlayRightAni();
    Play(0.6s);
    EXPECT_EQ(guide->GetNode().LocalPosition(), Vec3(-300, 0));
    EXPECT_EQ(guide->GetNode().Get<Figure>()->Current()->name, "cheer") << "it has come, and goes on cheering";
    Play(2s);
    EXPECT_TRUE(joy.IsDone());
}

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

TEST_F(FunTest, ThingsGoOnOnlyWhileTheyAreHeld)
{
    const std::string egg = R"(, "rightAnswerAnimationList": {"0": [{"AniName": "hatch"}]})";
    Begin(
        "EnterPressUI", hand + "," + Thing(2, "egg", "-40000&0", egg.c_str()) + "," + Thing(2, "egg", "", egg.c_str()));
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<Node> egg1 = Item(0), egg2 = Item(1);
    EXPECT_EQ(egg1->LocalPosition(), Vec3(-400, 0));
    const auto at = [&] { return egg1->Get<Figure>()->Current()->time; };
    const Vec2 place = PixelOf(*egg1);

    Pointer::Press(place, 0);
    Play(0.4s);
    EXPECT_EQ(Word(), 1);
    Pointer::Press(PixelOf(*egg2), 1);
    Play(0.4s);
    Pointer::Release(place, 0);
    Play(0.4s);
    EXPECT_EQ(Word(), 0) << "the last one that moves decides";
    const double held = at();
    EXPECT_NEAR(held, 0.8, 0.1);
    Play(1s);
    EXPECT_EQ(at(), held);
    Pointer::Press(place, 0);
    Play(0.4s);
    EXPECT_NEAR(at(), held + 0.4, 0.1) << "it goes on from there";
    Picture("fun-press");
    Pointer::Press(place + Vec2(20, 0), 2); // another finger goes on
    Frames();
    Pointer::Release(place, 0);
    Play(0.3s);
    Pointer::Release(place, 2);
    EXPECT_TRUE(ComesAfter()) << "the chick was out, and needs no finger any more";
    Pointer::Release(place, 1);
}

TEST_F(FunTest, ThingsAreDraggedToTheirOwners)
{
    const std::string one = R"(, "rightAnswerAnimationList": {"0": [{"AniName": "cheer"}]})";
    const std::string two = R"(, "rightAnswerAnimationList": {"0": [{"AniName": "cheer"}, {"AniName": "idle"}]})";
    Begin("EnterDragModuleUI",
        Thing(7, "hand", "") + "," + Thing(1, "bear", "-70000&-30000", one.c_str()) + ","
            + Thing(1, "rabbit", "70000&-30000", two.c_str())
            + R"(, {"ResourcesType": 2, "ResourcePath": "Course/apple"}, {"ResourcesType": 2, "ResourcePath": "Course/carrot"},
                {"ResourcesType": 2, "ResourcePath": "Course/carrot"}, {"ResourcesType": 6, "Position": "30000&0"},
                {"ResourcesType": 6, "Position": "-30000&0"}, {"ResourcesType": 6, "Position": "0&0"})");
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<EnterDragModuleUI> page = Page<EnterDragModuleUI>();
    const Ptr<Node> apple = Item(0), carrot = Item(1), other = Item(2), bear = &page->Scene()->Guide(0)->GetNode(),
                    rabbit = &page->Scene()->Guide(1)->GetNode();

    Tap(*apple);
    Play(0.1s);
    EXPECT_NE(apple->Rotation(), Vec3()) << "a tap gives it to nobody, but is answered";
    Drag(*apple, *rabbit);
    EXPECT_EQ(apple->LocalPosition(), Vec3(300, 0)) << "it does not belong to the rabbit";
    const Vec2 hold = PixelOf(*apple);
    const auto PressAndMove = [this](Vec2 from, Vec2 by, int finger) {
        Pointer::Press(from, finger);
        for (const float part : { 0.5f, 1.f }) {
            Frames(2);
            Pointer::Move(from + by * part, finger);
        }
        Frames(2);
    };
    PressAndMove(hold, { 0, 60 }, 0);
    for (const Vec2 place : { PixelOf(*carrot), hold }) {
        PressAndMove(place, { 0, 200 }, 1);
        EXPECT_EQ(carrot->LocalPosition(), Vec3(-300, 0)) << "one at a time";
        EXPECT_EQ(apple->LocalPosition(), Vec3(300, 60)) << "another finger does not take it away";
        Pointer::Release(place, 1, true);
        Frames(2);
    }
    Pointer::Release(hold, 0);
    Frames(2);

    Play(3.5s);
    Picture("fun-drag-hint");
    const Node& hand = page->Scene()->Decorations[0]->GetNode();
    EXPECT_TRUE(hand.IsShown());
    EXPECT_EQ(hand.Parent(), page->Scene()->UpLayer) << "in front of all that it shows";
    Drag(*apple, *bear);
    EXPECT_FALSE(apple->IsShown());
    Play(0.3s);
    EXPECT_EQ(bear->Get<Figure>()->Current()->name, "cheer");
    EXPECT_EQ(Word(), 1);
    Picture("fun-drag");
    Drag(*carrot, *rabbit);
    Drag(*other, *rabbit);
    Play(0.3s);
    EXPECT_EQ(rabbit->Get<Figure>()->Current()->name, "idle") << "its second joy";
    EXPECT_TRUE(ComesAfter());
}

TEST_F(FunTest, OfThingsThatLookTheSameEachOwnerTakesAny)
{
    const char* const joy = R"(, "rightAnswerAnimationList": {"0": [{"AniName": "cheer"}]})";
    Begin("EnterDragModuleUI",
        Thing(1, "bear", "-70000&-30000", joy) + "," + Thing(1, "rabbit", "70000&-30000", joy)
            + R"(, {"ResourcesType": 2, "ResourcePath": "Course/carrot"}, {"ResourcesType": 2, "ResourcePath": "Course/carrot"},
                {"ResourcesType": 6, "Position": "30000&0"}, {"ResourcesType": 6, "Position": "-30000&0"})");
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<EnterDragModuleUI> page = Page<EnterDragModuleUI>();
    Drag(*Item(0), page->Scene()->Guide(1)->GetNode());
    EXPECT_FALSE(Item(0)->IsShown());
    Drag(*Item(1), page->Scene()->Guide(0)->GetNode());
    EXPECT_TRUE(ComesAfter());
}

TEST_F(FunTest, AFigureWithSeveralLooksIsNotTheSameThing)
{
    const auto Toy = [](const char* look) {
        return Thing(2, "rabbit", "0&0", Format(R"(, "idleAnimationList": {"0": [{"AniName": "{0}"}]})", look));
    };
    Begin("EnterDragModuleUI",
        Thing(1, "bear", "-70000&-30000") + "," + Thing(1, "rabbit", "70000&-30000") + "," + Toy("idle") + ","
            + Toy("watch")
            + R"(, {"ResourcesType": 6, "Position": "30000&0"}, {"ResourcesType": 6, "Position": "-30000&0"})");
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    Drag(*Item(0), Page<EnterDragModuleUI>()->Scene()->Guide(1)->GetNode());
    EXPECT_TRUE(Item(0)->IsShown());
}

TEST_F(FunTest, TheClawFetchesADollForEachWord)
{
    Begin("FunLeadingEduCatchDoll",
        Thing(1, "rabbit", "70000&-40000", R"(, "rightAnswerAnimationList": {"0": [{"AniName": "cheer"}]})")
            + R"(, {"ResourcesType": 2, "Position": "-50000&-15700"})",
        { "大", "小" });
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<FunLeadingEduCatchDoll> page = Page<FunLeadingEduCatchDoll>();
    const Ptr<CatchDollMgr> machine = page->catchDollMgr;
    const Ptr<Node> doll = machine->boxesRoot->Child(0);
    Play(5s);
    EXPECT_TRUE(doll->IsShown()) << "it waits for the child";
    Tap(machine->catchDollButton->GetNode());
    Tap(machine->catchDollButton->GetNode());
    EXPECT_FALSE(machine->catchDollButton->interactable);
    ASSERT_TRUE(PlayUntil([doll, machine] { return doll->Parent() == machine->hookTargetParent; }));
    Play(0.4s);
    Picture("fun-claw");
    ASSERT_TRUE(PlayUntil([machine] { return bool(machine->Ready()); }));
    EXPECT_EQ(machine->Ready(), machine->goOnButton) << "there is no other doll";
    EXPECT_FALSE(doll->IsShown());
    Picture("fun-claw-word");
    EXPECT_EQ(page->showTextTxtRoot->word->GetText(), "大");
    Tap(machine->Ready()->GetNode());
    ASSERT_TRUE(PlayUntil([page] { return page->showTextTxtRoot->word->GetText() == "小"; }, 3s));
    ASSERT_TRUE(PlayUntil([machine] { return bool(machine->Ready()); }));
    Tap(machine->Ready()->GetNode());
    EXPECT_TRUE(ComesAfter());
}

// Eight lessons are a theme.
TEST_F(FunTest, TheSceneBetweenThemesFollowsTheLesson)
{
    const std::string four
        = R"({"0": [{"AniName": "idle"}, {"AniName": "run"}, {"AniName": "run"}, {"AniName": "idle"}]})";
    const std::string turns = ", \"idleAnimationList\": " + four + ", \"rightAnswerAnimationList\": " + four;
    struct {
        int lesson;
        bool isTheme;
        int index;
    } const cases[] = { { 2, false, 0 }, { 8, false, 1 }, { 25, true, 3 }, { 33, true, 0 } };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.lesson);
        Start(Format(R"({"CourseName": "U1L{0}", "WorkList": [{"Data": {"DataClassName": "FunDataSelectCourse",
            "LogicClassName": "FunSelectCourseLogic", "PrefabName": "QTypePrefab/FunSelectCourseUI", "FunEventData":
            {"ResourcesListData": [{"ResourcePath": "meadowBg"}, {"ResourcePath": "startBg"}, {1}, {2}]},
            "QuestionList": [{"LogicClassName": "SelectCourseLogic", "PrefabName": "FunSelectCourseSecondUI"}]}}]})",
            expected.lesson, Thing(1, "rabbit", "", turns.c_str()), Thing(1, "bear", "", turns.c_str())));
        Frames();
        const Ptr<FunSelectCourseSecondUI> page = Page<FunSelectCourseSecondUI>();
        const auto background = [this] { return Top()->GetNode().AllBelow<Image>()[0]->GetSprite()->name; };
        EXPECT_EQ(page->IsTheme, expected.isTheme);
        EXPECT_EQ(page->ThemeAniIndex, expected.index);
        EXPECT_EQ(page->MainPanel->IsShown(), expected.isTheme);
        EXPECT_EQ(background(), expected.isTheme ? "meadowBg" : "startBg");
        ASSERT_TRUE(PlayUntil([page] { return page->SecondPanel->LocalPosition().x == 0; }));
        Play(0.1s);
        EXPECT_EQ(background(), "startBg");
        Picture("fun-theme");
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
        OpenStage();
    }
}

// Whatever it asks, and however long the child thinks about it.
TEST_F(FunTest, TheLessonWaitsForTheChild)
{
    framesPerSecond = 10;
    for (const int lesson : { 71, 72, 73, 75, 76, 77, 79, 80, 81, 82, 83, 84, 85 }) {
        SCOPED_TRACE(lesson);
        Start(*Resources::ReadText(Format("Configs/Lesson{0}Config.txt", lesson)));
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }, 60s));
        const Shared<DataSimple> question = Pupil::Question()->SimpleData;
        Play(200s);
        ASSERT_TRUE(Pupil::Question());
        EXPECT_EQ(Pupil::Question()->SimpleData, question);
        EXPECT_EQ(Pupil::Question()->SimpleLogic->GetClickNum(), 0);
        Answer(true);
        EXPECT_TRUE(PlayUntil(
            [&] {
                return IsOpen(UIName::GameOverUI) || (Pupil::Question() && Pupil::Question()->SimpleData != question);
            },
            60s));
        while (Logged("点击承载物"))
            continue;
        OpenStage();
    }
}

// Lessons are written by people, and figures get lost.
TEST_F(FunTest, ThinDataDoNotHoldUpTheLesson)
{
    const std::string lost = Thing(2, "lost", "", twoSteps.c_str());
    const auto Thin = [](const std::string& resources) { return Activity("EnterModuleUI", resources); };
    Begin({ Thin(""), Thin(rabbit), Thin(gifts), Thin(Thing(2, "gift", "")), Thin(lost), Thin(gifts + "," + lost),
        Thin(R"({"ResourcesType": 2, "ResourcePath": "Course/apple"})"), Activity("EnterDragModuleUI", gifts),
        Replace(Replace(Thin(gifts), "\"LeadingEduLogic\"", "\"\""), "FunLeadingEduLogic", "FunSingLogic"),
        R"({"DataClassName": "FunLeadingEduData", "LogicClassName": "FunLeadingEduLogic", "FunEventData": null,
            "PrefabName": "QTypePrefab/FunLeadingEduUI", "QuestionList": null})",
        R"({"DataClassName": "FunLeadingEduData", "LogicClassName": "FunSingleAutoLogic",
            "PrefabName": "QTypePrefab/FunSingleAutoSelectUI", "QuestionList": [{"PrefabName": "EnterModuleUI"}]})",
        R"({"DataClassName": "DataSimple", "LogicClassName": "FunDrawLogic", "PrefabName": "QTypePrefab/FunDrawUI"})" });
    int played = 0;
    for (; PlayUntil([] { return bool(Pupil::Question()); }, 60s) && !IsAfter(); ++played) {
        const Shared<DataSimple> question = Pupil::Question()->SimpleData;
        Answer(true);
        PlayUntil([question] { return !Pupil::Question() || Pupil::Question()->SimpleData != question; });
    }
    EXPECT_TRUE(IsAfter());
    EXPECT_EQ(played, 5) << "a song needs no logic for its parts";
    for (const char* complaint :
        { "lost", "lost", "nothing to be set going", "nothing to be set going", "nothing to be set going",
            "nothing to be set going", "nobody is there", "is left out", "is left out", "is left out" })
        EXPECT_TRUE(Logged(complaint)) << complaint;
}

TEST_F(FunTest, WhereAnyThingMayBeTouchedNoAnswerIsMissed)
{
    Begin({ Replace(Activity("EnterModuleUI", rabbit + "," + hand + "," + gifts), R"("ConfigAnswer": "大")",
        R"("ConfigAnswer": "大。")") });
    EXPECT_TRUE(PlayUntil([this] { return bool(Page<EnterModuleUI>()); }));
}

TEST_F(FunTest, ActivitiesFollowEachOther)
{
    const std::string activity = Activity("EnterModuleUI", R"({"ResourcePath": "meadowBg"}, )" + Thing(2, "gift", ""));
    Begin({ activity, activity, activity });
    for (int i = 0; i < 3; ++i) { // the third one has the first one's screen again
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        EXPECT_EQ(Top()->GetNode().Find("Background")->Get<Image>()->GetSprite()->name, "meadowBg");
        Answer(true);
        ASSERT_TRUE(PlayUntil([i] { return LogicMng::Instance()->NowIndex() == i + 1; }));
    }
}

// Whatever is touched, and whenever the lesson goes on without it.
TEST_F(FunTest, NothingIsLeftOfAnActivityThatIsInterrupted)
{
    Begin("EnterPressUI",
        Thing(2, "egg", "", R"(, "startAnimationList": {"0": [{"AniName": "idle", "AniAudioName": "newFriend"}]})"));
    Play(1.5s);
    EXPECT_EQ(Playing().size(), 3u) << "the music, what is to be done, and the egg";
    LogicMng::Instance()->StartNextQuestion();
    Play(0.7s);
    EXPECT_TRUE(Playing().empty());
    OpenStage();

    const std::string scene = rabbit + "," + hand + "," + gifts + "," + Thing(7, "hand", "");
    std::vector<std::string> activities;
    for (const char* page :
        { "EnterModuleUI", "EnterPressUI", "EnterDragModuleUI", "FunLeadingEduCatchDoll", "FunSelectCourseSecondUI" })
        activities.insert(activities.end(), 2, Activity(page, scene, { "大", "小", "人" }));
    Begin(activities);
    Interrupt(int(activities.size()));
    EXPECT_TRUE(ComesAfter());
    Play(3s);
    EXPECT_TRUE(Music().empty());
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), int(activities.size()));
    EXPECT_EQ(At("ui/shown").Children().size(), 1u) << "the stage, with the question";
}

}
}
