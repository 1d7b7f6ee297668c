/*
 * Drives the screen stack through the open and close helpers and through events, then compares
 * what is left with short texts. Small screens, an item and a question stage stand in for real
 * ones; their markup is written to files that the installed loader reads by name. They and the
 * loader append to one shared log, so a single string shows the order of work, events and
 * releases. The fixture sets up loader, files, scene and manager in that order, and afterwards
 * clears the scene before it takes the loader away.
 */
#include "Harness.h"

#include "data/DataSimple.h"
#include "foundation/events/KiteEventName.h"
#include "resources/KiteResManager.h"
#include "screens/elements/KiteButton.h"
#include "screens/stack/ItemBase.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {
namespace {

// Shared by the loader and all screens, and it outlives a test, so the fixture empties it before
// each one.
std::string calls;

struct TestResources : KiteResManager {
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component>) override { return Templates::Load(path); }
    void UnUseBaseUI(const std::string& name) override { calls += "release " + name + " "; }
};

struct Notice : UIWindowSnd {
    HAS_FIELDS
    using UIWindowSnd::InitUI;
    // With "close" the screen closes itself in the middle of its own handler; with other values
    // the handler only logs.
    std::string act;
    void RegisterEventMessage() override { Listen(this, "Bell", &Notice::OnBell); }
    void OnBell()
    {
        calls += uiName + " hears ";
        if (act == "close")
            Close();
        calls += "after ";
    }
    // What follows the wait must not run once the screen is hidden, so "worked " in the log would
    // mean that the task outlived it.
    Task<> Work()
    {
        co_await Delay(0.1s);
        calls += "worked ";
    }
};
FIELDS(Notice, UIWindowSnd, act)

struct Part : ItemBase {
    HAS_FIELDS
    Task<> Work()
    {
        co_await Delay(0.1s);
        calls += "item ";
    }
};
FIELDS(Part, ItemBase)

struct Question : UISceneFst {
    HAS_FIELDS
    Shared<QuillbayTemplate::DataBase> data;
    bool IsQuestion() const override { return true; }
    Shared<QuillbayTemplate::DataBase> ShownData() const override { return data; }
};
FIELDS(Question, UISceneFst)

struct Stage : QuestionStage {
    // Only a Question is taken, which is why asking for "Notice" as a course screen is refused.
    HAS_FIELDS
    bool Takes(BaseUI& next) const override { return dynamic_cast<Question*>(&next); }
    void Prepare(Ptr<BaseUI> next, Shared<DataBase> data) override
    {
        next->uiName = "Question";
        next.As<Question>()->data = data;
        next->InitUI();
        // Thrown after InitUI, so the manager has to take back a screen that is already set up,
        // not just one that failed to load.
        if (data->PrefabName == "broken")
            throw std::runtime_error("no picture");
    }
    Task<> Translate(Ptr<BaseUI> current, Ptr<BaseUI>) override
    {
        // The old question outlives its replacement by 0.1 s and is then closed here.
        co_await Delay(0.1s);
        UIHelp::Close(current);
    }
};
FIELDS(Stage, QuestionStage)

class StackTest : public PlayerTest {
protected:
    StackTest()
    {
        calls.clear();
        KiteResManager::Install(Make<TestResources>());
        WriteFile("UI/CommonPrefab/QuestionSimpleMgr.xml", "<Node name='mgr'><Stage/></Node>");
        WriteFile("UI/Notice.xml", "<Node name='notice'><Notice/></Node>");
        // Hint uses the same type as Notice, so the two screens differ by name only.
        WriteFile("UI/Hint.xml", "<Node name='hint'><Notice/></Node>");
        WriteFile("UI/Question.xml", "<Node name='question'><Question/></Node>");
        Show("<Node name='ui'><Canvas/><UIManager ShowUIRoot='shown' HiddenRoot='hidden'/>"
             "<Node name='shown'/><Node name='hidden'/></Node>");
        manager = UIBaseManager::Instance();
        manager->Init();
    }
    ~StackTest() override
    {
        Scenes::Clear();
        KiteResManager::Install(nullptr);
        KiteEventManager::Instance().UnRegisterAllEvent();
    }
    void Open(const char* name) { UIHelp::OpenCommonUI(std::make_shared<OpenCommonEventParams>(name)); }
    void Ask(Shared<DataBase> data) { UIHelp::OpenCourseUi(std::make_shared<OpenCourseEventParams>("Question", data)); }
    // Lists the stack from the bottom up as name, canvas order and "p" for paused: "Notice200p
    // Hint300p " is two paused screens, 100 orders apart.
    std::string Names() const
    {
        std::string names;
        for (const Ptr<BaseUI>& ui : manager->Stack())
            names += ui->uiName + ToText(ui->CachedCanvas->Order()) + (ui->IsUiPause() ? "p " : " ");
        return names;
    }
    Ptr<UIBaseManager> manager;
};

TEST_F(StackTest, ScreensOpenCoverAndClose)
{
    Open("Notice");
    Open("Hint");
    Open("Notice");
    // No file was written for this name, so it is logged and takes no place in the stack.
    Open("Away");
    EXPECT_TRUE(Logged("there is no screen Away"));
    EXPECT_EQ(Names(), "Notice200p Hint300p Notice400 ");
    EXPECT_EQ(manager->Stack().back()->beforeUIName, "Hint");
    UIHelp::Close(manager->Stack()[0]); // this one, not the other of its name
    // Closing the lowest screen does not renumber the others: Hint stays at 300 and Notice at 400.
    EXPECT_EQ(Names(), "Hint300p Notice400 ");
    UIHelp::Close(std::make_shared<UICloseEventParams>("Hint"));
    EXPECT_EQ(Names(), "Notice400 ");

    const Ptr<BaseUI> notice = manager->Stack()[0];
    // Its wait of 0.1 s would end within the 0.2 s played below, but the screen is hidden first.
    notice.As<Notice>()->Work();
    auto hide = std::make_shared<UICloseEventParams>("Notice");
    // Closes by hiding: the screen leaves the view but stays alive, and the next Open brings back
    // the same object.
    hide->isRepeat = true;
    UIHelp::Close(hide);
    Play(0.2s); // its work ended with it
    EXPECT_TRUE(manager->CheckUiIsHide("Notice"));
    EXPECT_FALSE(notice->GetNode().IsVisible());
    Open("Notice"); // the same one comes back
    EXPECT_EQ(manager->Stack()[0], notice);
    EXPECT_TRUE(notice->GetNode().IsVisible());
    // Two releases for the two screens that were really closed. Hiding released nothing, and
    // "worked " is missing.
    EXPECT_EQ(calls, "release Notice release Hint ");
    Send(KiteEventName::OpenCommonUI);
    EXPECT_TRUE(Logged("UIBaseManager OpenUI Fail"));
}

TEST_F(StackTest, AScreenMayCloseItselfInItsOwnEvent)
{
    Open("Notice");
    Open("Hint");
    manager->Stack()[0].As<Notice>()->act = "close";
    Send("Bell");
    // Notice is released between its own two log entries, so its handler runs on after Close, and
    // Hint still hears the event although a listener left during it.
    EXPECT_EQ(calls, "Notice hears release Notice after Hint hears after ");
    EXPECT_EQ(Names(), "Hint300 ");
}

TEST_F(StackTest, QuestionsFollowEachOther)
{
    const auto first = std::make_shared<DataSimple>(), second = std::make_shared<DataSimple>();
    Ask(first);
    EXPECT_EQ(Names(), "Question200 ");
    const Ptr<BaseUI> old = manager->Stack()[0];
    Ask(second); // a simple question always gets a new screen
    // The new question has the place and order of the old one at once; the old one is out of the
    // stack while Stage::Translate still waits.
    EXPECT_EQ(Names(), "Question200 ");
    EXPECT_FALSE(manager->Stack()[0] == old);
    EXPECT_TRUE(old); // it is still on its way out
    Play(0.2s);
    EXPECT_FALSE(old);

    // One that cannot open leaves everything as it was.
    const auto broken = std::make_shared<DataSimple>();
    broken->PrefabName = "broken";
    Ask(broken);
    EXPECT_TRUE(Logged("Question cannot open: no picture"));
    UIHelp::OpenCourseUi(std::make_shared<OpenCourseEventParams>("Notice", first));
    EXPECT_TRUE(Logged("Notice cannot open: nothing shows screens of its kind"));
    EXPECT_EQ(Names(), "Question200 ");
    // A node that the failed screen left under the root would be counted here, while Names() reads
    // the stack only.
    EXPECT_EQ(manager->ShowUIRoot->Children().size(), 2u) << "the stage, and the question";

    // The next one takes its place, also below another screen; a screen that was destroyed is none.
    Open("Notice");
    Open("Hint");
    // Destroyed behind the manager's back, so the stack still has an entry for it when the next
    // question opens.
    manager->Stack()[2]->GetNode().Destroy();
    Ask(first);
    Play(0.2s);
    // Notice is now the lowest and has order 200; the new question comes above it, and the
    // destroyed Hint takes up no order.
    EXPECT_EQ(Names(), "Notice200p Question300 ");
    Send(KiteEventName::GameOver);
    EXPECT_EQ(Names(), "Notice200p ");
    manager->CloseAll();
    EXPECT_TRUE(manager->Stack().empty());
}

TEST_F(StackTest, WhatAnItemHasBegunEndsWithTheQuestion)
{
    Open("Notice");
    const Ptr<BaseUI> screen = manager->Stack()[0];
    const Ptr<Part> item = screen->GetNode().AddChild("item")->AddChild("part")->Add<Part>();
    item->Work();
    // Setting up the same screen again ends the item's first task, although the item sits two
    // nodes further down. The task begun afterwards runs to its end.
    screen->InitUI(); // the next question
    Play(0.2s);
    EXPECT_EQ(calls, "");
    item->Work();
    Play(0.2s);
    EXPECT_EQ(calls, "item ");
}

TEST_F(StackTest, AOneClickButtonTakesOneClick)
{
    const Ptr<KiteButton> button = Scenes::Create("button")->Add<KiteButton>();
    button->click.Add(On(button.Get(), [] { calls += "click "; }));
    button->grayHandler.Add(On(button.Get(), [] { calls += "gray "; }));
    button->interactable = false;
    button->Click(); // does not count
    button->interactable = true;
    button->Click();
    button->Click();
    button->ResetButton();
    button->Click();
    // The click while not interactable leaves no trace, the second counted one goes to the gray
    // handler, and ResetButton allows a click again.
    EXPECT_EQ(calls, "click gray click ");
}

}
}
