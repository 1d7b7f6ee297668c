#include "Harness.h"

#include "engine/storage/Resources.h"

namespace engine {
namespace {

std::vector<std::string> calls;

struct Noisy : Component {
    HAS_FIELDS
    std::string label;
    List<Ptr<Noisy>> friends;
    Ptr<Node> target;
    Event<> click;
    Vec2 corner;
    std::string act; // what it does in which hook

    void Say(const char* hook)
    {
        calls.push_back(label + " " + hook);
        if (act == std::string(hook) + " destroy")
            GetNode().Destroy();
        else if (act == std::string(hook) + " hide")
            GetNode().SetShown(false);
        else if (act == std::string(hook) + " throw")
            throw std::runtime_error("oops");
    }
    void WhenCreated() override { Say("created"); }
    void WhenEnabled() override { Say("enabled"); }
    void WhenStarted() override { Say("started"); }
    void EveryFrame() override { Say("frame"); }
    void WhenDisabled() override { Say("disabled"); }
    void WhenDestroyed() override { Say("destroyed"); }
    void OnClick() { Say("clicked"); }
};
FIELDS(Noisy, Component, label, friends, target, click, corner, act, &Noisy::OnClick)

struct Loud : Noisy {
    HAS_FIELDS
    Loud() { corner = { 7, 8 }; }
};
FIELDS(Loud, Noisy)

std::vector<std::string> Taken() { return std::exchange(calls, {}); }
using Calls = std::vector<std::string>;

class SceneTest : public PlayerTest {
protected:
    SceneTest() { calls.clear(); }
};

TEST_F(SceneTest, HooksRunInTheirOrder)
{
    const Ptr<Node> root = Show(R"(<Node name="a"><Noisy label="a"/><Node name="b"><Noisy label="b"/></Node></Node>)");
    EXPECT_EQ(Taken(), (Calls { "a created", "a enabled", "b created", "b enabled" }));
    Frames();
    EXPECT_EQ(Taken(), (Calls { "a started", "b started", "a frame", "b frame" }));
    At("a/b").SetShown(false);
    EXPECT_EQ(Taken(), (Calls { "b disabled" }));
    Frames();
    EXPECT_EQ(Taken(), (Calls { "a frame" }));
    root->SetShown(false);
    root->SetShown(true);
    EXPECT_EQ(Taken(), (Calls { "a disabled", "a enabled" }));
    root->Find("b")->SetParent(nullptr);
    At("b").SetShown(true);
    Taken();
    At("b").SetParent(root.Get(), Keep::OnScreen); // between shown parents nothing happens
    EXPECT_EQ(Taken(), Calls());
    root->Destroy();
    root.As<Node>();
    EXPECT_EQ(Taken(), (Calls { "a disabled", "b disabled", "a destroyed", "b destroyed" }));
    EXPECT_FALSE(root);
}

TEST_F(SceneTest, AHookMayEndItsOwnNode)
{
    for (const char* act : { "created destroy", "enabled destroy", "started destroy", "frame destroy",
             "disabled destroy", "destroyed destroy" }) {
        const Ptr<Node> root
            = Show(R"(<Node name="a"><Noisy label="x"/><Node name="b"><Noisy label="y"/></Node></Node>)");
        const Ptr<Node> original = root->Clone(nullptr, [&](Node& node) { node.Get<Noisy>()->act = act; });
        Frames(2);
        if (original)
            original->Destroy();
        EXPECT_FALSE(original) << act;
        root->Destroy();
        const Calls all = Taken();
        EXPECT_EQ(std::count(all.begin(), all.end(), "x destroyed"), 2) << act;
        EXPECT_EQ(std::count(all.begin(), all.end(), "y created"), std::count(all.begin(), all.end(), "y destroyed"))
            << act;
    }
    const Ptr<Node> hidden = Show(R"(<Node name="a"><Noisy label="x" act="enabled hide"/><Noisy label="y"/></Node>)");
    EXPECT_EQ(Taken(), (Calls { "x created", "x enabled", "x disabled" }));
    EXPECT_FALSE(hidden->IsVisible());
    Show(R"(<Node name="a"><Noisy label="x" act="frame throw"/><Noisy label="y"/></Node>)");
    Frames();
    EXPECT_TRUE(Logged("Noisy::EveryFrame on a: oops"));
    EXPECT_EQ(Taken().back(), "y frame");
}

TEST_F(SceneTest, NothingCanBeAddedToWhatIsGone)
{
    const Ptr<Node> root = Show(R"(<Node name="a"><Noisy label="x"/></Node>)"), child = root->Clone();
    Node& gone = *root; // as in a member function that has destroyed its own node
    gone.Destroy();
    EXPECT_FALSE(gone.AddChild("b"));
    EXPECT_FALSE(child->Clone(&gone));
    Frames(2);
    child->Destroy();
}

struct Sweeper : Component { // takes its brothers along, and tells where it stood
    HAS_FIELDS
    void WhenDisabled() override
    {
        if (const Ptr<Node> parent = GetNode().Parent())
            parent->DestroyChildren();
    }
    Task<> WaitForTheEnd()
    {
        try {
            co_await Until([] { return false; });
        } catch (const Cancelled&) {
            calls.push_back(GetNode().Path());
        }
    }
};
FIELDS(Sweeper, Component)

TEST_F(SceneTest, AHookMayEndWhatIsEndingAlready)
{
    const Ptr<Node> root = Scenes::Create("root");
    for (int i = 0; i < 3; ++i)
        root->AddChild("child")->Add<Sweeper>()->WaitForTheEnd();
    root->Child(1)->Destroy();
    EXPECT_TRUE(root->Children().empty());
    root->AddChild("branch")->AddChild("leaf")->Add<Sweeper>()->WaitForTheEnd();
    root->Destroy();
    Frames(2); // the leaf's task outlives the memory of the root
    EXPECT_EQ(Taken(), (Calls { "child", "child", "child", "leaf" }));
}

struct Mover : Component { // answers a change of its children with a move
    HAS_FIELDS
    Ptr<Node> moves, to;
    void WhenChildrenChanged() override { std::exchange(moves, nullptr)->SetParent(to.Get()); }
};
FIELDS(Mover, Component, moves, to)

TEST_F(SceneTest, AHookMayMoveWhatIsJustLeaving)
{
    const Ptr<Node> root = Show(R"(<Node name="root"><Node name="old"><Node name="child"/></Node>
        <Node name="new"/><Node name="other"/></Node>)");
    const Ptr<Node> old = root->Child(0), next = root->Child(1), other = root->Child(2), child = old->Child(0);
    const Ptr<Mover> mover = old->Add<Mover>();
    mover->moves = child;
    mover->to = other;
    child->SetParent(next.Get());
    EXPECT_EQ(child->Parent(), other);
    EXPECT_EQ(next->Children().size() + other->Children().size(), 1u);

    child->SetParent(old.Get(), Keep::OnScreen); // with nothing to move
    EXPECT_TRUE(Logged("missing reference: engine::Node"));
    mover->moves = next;
    mover->to = child;
    child->SetParent(next.Get()); // which cannot go into its own child
    EXPECT_EQ(child->Parent(), next);
    EXPECT_EQ(next->Parent(), root);
}

TEST_F(SceneTest, TemplatesConnectTheirParts)
{
    WriteFile("Common/Part.xml",
        R"(<Node name="Part" size="40, 20"><Noisy label="part" click="OnClick"/><Node name="Label"><Noisy label="old"/></Node></Node>)");
    WriteFile("Screen.xml", R"(<Node name="Screen" size="200, 100">
        <Noisy label="screen" friends="Row/Part, Second" target="Row" corner="3, 4"/>
        <Node name="Row" anchors="top left" position="10, -5"><Node use="Common/Part" Label.label="new"/></Node>
        <Node name="Second" use="Common/Part" label="second" click="OnClick" shown="false"/>
    </Node>)");
    const Ptr<Node> original = Templates::Load("Screen");
    ASSERT_TRUE(original);
    EXPECT_EQ(Taken(), Calls()); // originals run no hooks
    const Ptr<Node> screen = original->Clone();
    const Ptr<Noisy> noisy = screen->Get<Noisy>();
    EXPECT_EQ(noisy->target, screen->Child(0));
    EXPECT_EQ(noisy->friends[0], screen->Find("Row/Part")->Get<Noisy>());
    EXPECT_EQ(noisy->corner, Vec2(3, 4));
    EXPECT_EQ(screen->Find("Row")->LocalPosition(), Vec3(-90, 45));
    EXPECT_EQ(screen->Find("Row/Part/Label")->Get<Noisy>()->label, "new");
    Taken();
    screen->Find("Row/Part")->Get<Noisy>()->click();
    screen->Find("Second")->Get<Noisy>()->click();
    EXPECT_EQ(Taken(), (Calls { "part clicked", "second clicked", "second clicked" }));

    // A derived class takes the place, the values and the references of the component that the other template has.
    const Own<Node> special
        = Templates::Read(R"(<Node name="Loud" use="Common/Part"><Loud corner="5, 6"/></Node>)", "Loud.xml");
    EXPECT_EQ(special->Components().size(), 1u);
    EXPECT_EQ(special->Get<Loud>()->label, "part");
    EXPECT_EQ(special->Get<Loud>()->corner, Vec2(5, 6));
    special->Get<Loud>()->click();
    EXPECT_EQ(Taken(), (Calls { "part clicked" }));
    WriteFile("Loud.xml", R"(<Node name="Loud" use="Common/Part"><Loud/></Node>)");
    const Own<Node> dressed = Templates::Read(R"(<Node use="Loud"><Noisy label="quiet"/></Node>)", "Quiet.xml");
    EXPECT_EQ(dressed->Components().size(), 1u) << "the name of its base is enough";
    EXPECT_EQ(dressed->Get<Loud>()->label, "quiet");

    // A live, half-dressed node: run-time children and values come along, run-time listeners do not.
    screen->Find("Row")->AddChild("GD")->Add<Noisy>()->label = "late";
    noisy->friends.push_back(screen->Find("Row/GD")->Get<Noisy>());
    noisy->friends.push_back(noisy);
    screen->Find("Second")->Get<Noisy>()->click.Add(Bind(noisy.Get(), &Noisy::OnClick));
    const Ptr<Node> copy = screen->Clone();
    screen->Destroy();
    Taken();
    const Ptr<Noisy> copied = copy->Get<Noisy>();
    EXPECT_EQ(copied->friends[2], copy->Find("Row/GD")->Get<Noisy>());
    EXPECT_EQ(copied->friends[3], copied);
    copy->Find("Second")->Get<Noisy>()->click();
    EXPECT_EQ(Taken().size(), 2u);
}

TEST_F(SceneTest, TemplatesDressWhatTheyTakeIn)
{
    WriteFile("Card.xml", R"(<Node name="Card"><Noisy label="card" friends="Panel/Picture" target="Panel/Picture"/>
        <Node name="Panel"><Node name="Picture" size="10, 10"><Noisy label="picture"/></Node></Node></Node>)");
    const Ptr<Node> bear = Show(R"(<Node name="Bear" use="Card"><Noisy label="bear"/>
        <Node name="Panel/Picture" size="20, 20"><Loud/><Node name="Tick"/><Node name="Tick"/></Node>
        <Node name="Panel"><Node name="Picture" shown="false"/><Node name="Foot" use="Card" Picture.label="foot"/></Node>
        <Node name="Head"/>
        <Node name="Panel/Gone"><Noisy/></Node></Node>)");
    EXPECT_TRUE(Logged("test.xml:5: no node \"Panel/Gone\" to dress"));
    EXPECT_EQ(bear->Children().size(), 2u); // and the head
    EXPECT_EQ(bear->Child(0)->Children().size(), 2u); // and the foot
    const Ptr<Node> picture = bear->Find("Panel/Picture");
    EXPECT_EQ(picture->Size(), Vec2(20, 20));
    EXPECT_FALSE(picture->IsShown());
    EXPECT_EQ(picture->Children().size(), 2u);
    EXPECT_EQ(picture->Get<Loud>()->label, "picture");
    EXPECT_EQ(picture->Get<Loud>()->corner, Vec2(7, 8)) << "nobody has set it";
    EXPECT_EQ(bear->Get<Noisy>()->friends, List<Ptr<Noisy>> { picture->Get<Noisy>() });
    EXPECT_EQ(bear->Get<Noisy>()->target, picture);
    EXPECT_EQ(bear->Find("Panel/Foot/Panel/Picture")->Get<Noisy>()->label, "foot");
}

TEST_F(SceneTest, BadTemplatesLoadWhatTheyCan)
{
    const Ptr<Node> node = Show("<Node name='a' colour='red'>\n<Nosy label='x'/>\n<Noisy label='x' target='Gone' "
                                "size='2'/><Node use='Away' name='b'/></Node>");
    EXPECT_TRUE(Logged("test.xml:1: Node has no field \"colour\""));
    EXPECT_TRUE(Logged("test.xml:2: no component class \"Nosy\""));
    EXPECT_TRUE(Logged("test.xml:3: target=\"Gone\" cannot be used"));
    EXPECT_TRUE(Logged("test.xml:3: Noisy has no field \"size\""));
    EXPECT_TRUE(Logged("test.xml:3: no template \"Away\""));
    EXPECT_EQ(node->Get<Noisy>()->label, "x");
    EXPECT_TRUE(node->Find("b"));
    EXPECT_FALSE(Show("<Node><"));
    EXPECT_TRUE(Logged("test.xml:1: "));
    EXPECT_FALSE(Templates::Load("../secret"));
}

TEST_F(SceneTest, PlacesFollowAnchorsPivotsAndParents)
{
    const Ptr<Node> root = Scenes::Create("root", { 200, 100 });
    const Ptr<Node> box = root->AddChild("box", { 20, 10 });
    box->SetAnchors({ { 0, 0 }, { 1, 1 } });
    EXPECT_EQ(box->Size(), Vec2(220, 110));
    box->SetSize({ 100, 50 });
    box->SetLocalPosition({ 10, 20, 0 });
    box->SetRotation({ 0, 0, 90 });
    const Ptr<Node> dot = box->AddChild("dot", { 2, 2 });
    dot->SetLocalPosition({ 5, 0, 0 });
    EXPECT_NEAR((dot->RootPosition() - Vec3(10, 25)).Length(), 0, 1e-4);
    dot->SetParent(root.Get(), Keep::OnScreen);
    EXPECT_NEAR((dot->LocalPosition() - Vec3(10, 25)).Length(), 0, 1e-4);
    EXPECT_NEAR(dot->Rotation().z, 90, 1e-3);
    dot->SetWorldPosition({ 1, 0.5f, 0 });
    EXPECT_NEAR((dot->LocalPosition() - Vec3(100, 50)).Length(), 0, 1e-4);
    root->SetSize({ 400, 100 }); // the stretched child grows, and stays where its anchors are
    EXPECT_EQ(box->Width(), 300);
    box->SetIndex(1);
    EXPECT_EQ(root->Child(1), box);
    root->SetParent(box.Get()); // into its own child: refused
    EXPECT_FALSE(root->Parent());
}

struct Restarter : Component {
    HAS_FIELDS
    void WhenDestroyed() override { Scenes::Load(0); }
};
FIELDS(Restarter, Component)

TEST_F(SceneTest, ScenesReplaceEachOther)
{
    WriteFile("App.xml", "<Node name='App'><Noisy label='app'/></Node>");
    WriteFile("Lesson.xml", "<Node name='Lesson'><Noisy label='lesson'/></Node>");
    Scenes::SetList({ "App", "Lesson" });
    Scenes::Load(0);
    Scenes::Survive(*Scenes::Create("Sound"));
    Taken();
    Scenes::Load(1);
    EXPECT_EQ(Taken(), (Calls { "app disabled", "app destroyed", "lesson created", "lesson enabled" }));
    EXPECT_TRUE(Scenes::Find("Sound"));
    EXPECT_FALSE(Scenes::Find("App"));
    EXPECT_EQ(Scenes::Find<Noisy>()->label, "lesson");
    Scenes::Load(7);
    EXPECT_TRUE(Logged("scene 7 does not exist"));

    // What goes may ask for another one, and gets it.
    Node& lesson = *Scenes::Find("Lesson");
    lesson.Add<Restarter>();
    Scenes::Load(1);
    EXPECT_EQ(Scenes::Roots().size(), 2u);
    EXPECT_TRUE(Scenes::Find("App"));
    EXPECT_EQ(Scenes::Current(), 0);
    EXPECT_FALSE(lesson.Add<Noisy>()); // a task in it may still try
}

}
}
