#include "Harness.h"

#include "engine/host/Window.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"

namespace engine {
namespace {

class LayoutTest : public PlayerTest {
protected:
    Vec2 PlaceOf(std::string_view path) { return At(path).RootPosition().XY(); }
};

TEST_F(LayoutTest, GroupsPlaceTheirChildren)
{
    Show(R"(<Node name="ui" size="1000, 600">
        <Node name="row" size="1000, 200"><Row spacing="20" padding="30, 0, 10, 0"/>
            <Node name="a" size="100, 100"/><Node name="b" size="200, 50" pivot="0, 1"/><Node name="c" size="100, 100" anchors="top left"/></Node>
        <Node name="list" size="400, 600"><Column spacing="10" alignment="TopLeft" childWidth="Fill"/>
            <Node name="a" size="10, 100"/><Node name="b" size="10, 50"/></Node>
        <Node name="grid" size="400, 400"><Grid columns="2" cell="100, 80" spacing="20, 10" alignment="Top"/>
            <Node name="a"/><Node name="b"/><Node name="c"/></Node>
    </Node>)");
    Frames();
    EXPECT_EQ(PlaceOf("ui/row/a"), Vec2(-160, 0));
    EXPECT_EQ(PlaceOf("ui/row/b"), Vec2(-90, 25));
    EXPECT_EQ(PlaceOf("ui/row/c"), Vec2(180, 0));
    EXPECT_EQ(PlaceOf("ui/list/b"), Vec2(0, 165));
    EXPECT_EQ(At("ui/list/b").Size(), Vec2(400, 50));
    EXPECT_EQ(PlaceOf("ui/grid/b"), Vec2(60, 160));
    EXPECT_EQ(PlaceOf("ui/grid/c"), Vec2(-60, 70));

    At("ui/row/b").SetShown(false);
    Frames();
    EXPECT_EQ(PlaceOf("ui/row/a"), Vec2(-50, 0));

    // Off, the children stay wherever they are put; on again, the next pass places them.
    const Ptr<Row> row = At("ui/row").Get<Row>();
    row->SetOn(false);
    At("ui/row/a").SetLocalPosition({ 300, 70 });
    At("ui/row/b").SetShown(true);
    Frames();
    EXPECT_EQ(PlaceOf("ui/row/a"), Vec2(300, 70));
    row->SetOn(true);
    Frames();
    EXPECT_EQ(PlaceOf("ui/row/a"), Vec2(-160, 0));

    const size_t before = Layout::Count();
    Frames(5);
    EXPECT_EQ(Layout::Count(), before);

    // One that fills its parent has another size in another one.
    At("ui/list").SetAnchors({ { 0, 0 }, { 1, 1 } });
    At("ui/list").SetSizeDelta({});
    At("ui/list").SetParent(&At("ui/grid"));
    Frames();
    EXPECT_EQ(At("ui/grid/list/b").Width(), 100);
}

TEST_F(LayoutTest, WhatIsFittedHasItsSizeAtOnce)
{
    // A button that is as wide as its words, in a row of such.
    Show(R"(<Node name="ui" size="1000, 600">
        <Node name="row"><Row spacing="20"/><SizeFitter/>
            <Node name="a"><Row padding="40, 10, 40, 10"/><SizeFitter/><Node name="word"><Text text="猫"/><SizeFitter/></Node></Node>
            <Node name="b" size="100, 100"/></Node>
        <Node name="page" size="300, 10"><Column/><SizeFitter width="Unconstrained"/>
            <Node name="story" size="300, 10"><Text text="小猫喜欢吃鱼，小狗喜欢骨头。"/><SizeFitter width="Unconstrained"/></Node></Node>
    </Node>)");
    Text& word = *At("ui/row/a/word").Get<Text>();
    EXPECT_EQ(At("ui/row").Width(), 0);
    Layout::RebuildBelow(At("ui"));
    EXPECT_NEAR(At("ui/row/a").Width(), 124, 0.1);
    EXPECT_NEAR(At("ui/row").Width(), 244, 0.1);
    EXPECT_NEAR(At("ui/page").Height(), At("ui/page/story").Get<Text>()->Lines().size() * 55, 0.1);
    EXPECT_GT(At("ui/page").Height(), 100);

    word.SetText("小猫");
    word.Get<SizeFitter>()->FitWidth();
    EXPECT_NEAR(word.GetNode().Width(), 88, 0.1);
    Layout::Rebuild(At("ui/row/a"));
    EXPECT_NEAR(At("ui/row/a").Width(), 168, 0.1);
    Frames();
    EXPECT_NEAR(At("ui/row").Width(), 288, 0.1);

    word.Get<SizeFitter>()->SetOn(false);
    word.SetText("");
    Frames();
    EXPECT_NEAR(At("ui/row").Width(), 288, 0.1);
}

struct Breaker : Component {
    HAS_FIELDS
    Ptr<Node> victim;
    void WhenResized() override
    {
        if (victim)
            victim->Destroy();
    }
};
FIELDS(Breaker, Component, victim)

TEST_F(LayoutTest, AnotherPictureTakesItsOwnRoom)
{
    for (const char* size : { "40", "90" })
        WriteFile(std::string(size) + ".svg",
            Format(
                R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{0}"><rect width="{0}" height="{0}"/></svg>)",
                size));
    const Ptr<Node> row = Show(
        R"(<Node name="row"><Row childWidth="Preferred"/><SizeFitter/><Node name="a"><Image sprite="40"/></Node></Node>)");
    Frames(2);
    EXPECT_EQ(row->Width(), 40);
    At("row/a").Get<Image>()->SetSprite(Resources::Load<Sprite>("90"));
    Frames();
    EXPECT_EQ(row->Width(), 90);
}

TEST_F(LayoutTest, AnythingMayEndInTheMiddle)
{
    for (const char* victim : { "row", "row/a", "row/b", "row/c" }) {
        const Ptr<Node> ui = Show(Format(
            R"(<Node name="ui"><Node name="row" size="500, 100"><Row childWidth="Fill"/><SizeFitter width="Unconstrained"/>
            <Node name="a"><Text text="a"/></Node><Node name="b"><Breaker victim="{0}"/><Text text="b"/></Node><Node name="c"><Row/><Text text="c"/></Node></Node></Node>)",
            victim));
        Frames(2);
        EXPECT_FALSE(ui->Find(victim)) << victim;
        ui->Destroy();
    }
}

TEST_F(LayoutTest, AScreenOfTextsLooksRight)
{
    WriteFile("card.svg",
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="400" height="420"><rect y="20" width="400" height="400" rx="44" fill="#f3e3c7"/><rect x="3" y="3" width="394" height="402" rx="44" fill="#fffdf8" stroke="#f3e3c7" stroke-width="6"/></svg>)");
    const auto card
        = [](std::string_view emoji, std::string_view word, std::string_view pinyin, std::string_view english) {
              return Format(R"(<Node size="400, 420"><Image sprite="card"/><Column spacing="4"/>
            <Node><Text text="{0}" size="112"/><SizeFitter/></Node>
            <Node><Text text="{2}" size="44" colour="#6D7D97"/><SizeFitter/></Node>
            <Node><Text text="{1}" size="84" bold="true" colour="#3B4A63"/><SizeFitter/></Node>
            <Node><Text text="{3}" size="44" colour="#6D7D97"/><SizeFitter/></Node></Node>)",
                  emoji, word, pinyin, english);
          };
    Show(Format(R"(<Node name="ui"><Canvas/><Image plain="true" colour="#D8F0FC"/>
        <Node name="progress" anchors="top right" position="-180, -70" size="260, 60"><Text text="&lt;color=#45B97C&gt;3&lt;/color&gt;/8" alignment="Right" colour="#6D7D97"/></Node>
        <Node name="question" anchors="top" position="0, -200" size="1800, 160"><Row spacing="28"/>
            <Node><Text text="哪一个是“苹果”？" size="112" colour="#3B4A63"/><SizeFitter/></Node>
            <Node><Text text="/ˈæpl/" size="84" colour="#6D7D97"/><SizeFitter/></Node></Node>
        <Node name="cards" position="0, -60" size="1800, 440"><Row spacing="64"/>{0}{1}{2}</Node>
        <Node name="praise" anchors="bottom" position="0, 120" size="1800, 140" rotation="0, 0, 3" scale="1.2, 1.2, 1"><Text text="真棒！Well done! 🎉" size="84" colour="#FFFFFF" outline="#E98A1C" outlineWidth="6"/></Node>
        </Node>)",
        card("🐱", "小猫", "xiǎo māo", "cat"), card("🍎", "苹果", "píng guǒ", "apple"),
        card("🚗", "汽车", "qì chē", "car")));
    Frames(2);
    ASSERT_TRUE(Picture("texts"));
    EXPECT_LE(Window::DrawCalls(), 12u); // the words share their textures
    Picture("texts-tablet", { 1024, 768 });
}

}
}
