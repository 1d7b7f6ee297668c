/*
 * Shows one screen that joins many kinds of element and tests it in two ways. First it is laid out
 * and drawn at three screen sizes, and chosen nodes must lie wholly within the canvas. Then it is
 * destroyed from inside callbacks of its own elements, which must end with an empty scene. The
 * markup refers to nodes by their full path from "ui", for instance in the slider's handle and the
 * list's content, so renaming or moving a node there means changing those paths and the ones in
 * the tests.
 */
#include "Harness.h"

#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/ClipRect.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace engine {
namespace {

// One screen with every element, drawn from the player's own content.
constexpr std::string_view gallery = R"(<Node name="ui"><Canvas/>
  <Node name="sky" size="2400, 1440"><Image sprite="Sprites/BG/NewHomeWorkBg"/></Node>
  <Node name="head" anchors="top" position="0, -130" size="1400, 190"><Row spacing="36"/>
    <Node name="sound" use="UI/Common/SoundButton"/>
    <Node name="question"><Text text="哪一个是苹果？" size="112" colour="#3B4A63"/><SizeFitter/></Node>
  </Node>
  <Node name="cards" size="1500, 420" position="0, 20"><Row spacing="40"/>
    <Node name="apple" size="400, 420"><Image sprite="Sprites/Common/singleBg" kind="Sliced"/><Button/>
      <Node name="picture" size="240, 240" position="0, 40"><Image sprite="Sprites/Course/apple" keepsShape="true"/></Node>
      <Node name="word" anchors="bottom" position="0, 70" size="360, 80"><Text text="apple" size="60" colour="#6D7D97"/></Node></Node>
    <Node name="chosen" size="400, 420"><Image sprite="Sprites/Common/singleBgSelect" kind="Sliced"/>
      <Node name="grid" size="300, 300"><Grid columns="2" cell="120, 120" spacing="20, 20"/>
        <Node name="a" size="120, 120"><Image sprite="Sprites/Common/star"/></Node><Node name="b" size="120, 120"><Image sprite="Sprites/Common/star"/></Node>
        <Node name="c" size="120, 120"><Image sprite="Sprites/Common/starEmpty"/></Node></Node></Node>
    <Node name="list" size="400, 420"><Image sprite="Sprites/Common/bg" kind="Sliced"/>
      <Node name="view" anchors="fill" size="-60, -70" position="0, 6"><ClipRect/><ScrollView content="cards/list/view/content"/><Image plain="true" colour="#FFFFFF00"/>
        <Node name="content" anchors="top" pivot="0.5, 1" size="300, 0"><Column spacing="12"/><SizeFitter width="Unconstrained"/>
          <Node name="1" size="300, 90"><Text text="小猫 xiǎo māo" size="38" colour="#3B4A63"/></Node>
          <Node name="2" size="300, 90"><Text text="小狗 xiǎo gǒu" size="38" colour="#3B4A63"/></Node>
          <Node name="3" size="300, 90"><Text text="小鱼 xiǎo yú" size="38" colour="#3B4A63"/></Node>
          <Node name="4" size="300, 90"><Text text="小鸟 xiǎo niǎo" size="38" colour="#3B4A63"/></Node>
          <Node name="5" size="300, 90"><Text text="小马 xiǎo mǎ" size="38" colour="#3B4A63"/></Node></Node></Node></Node>
  </Node>
  <Node name="chick" anchors="bottom right" position="-260, 60" scale="0.8, 0.8"><Figure data="Figures/Chick/chick" animation="idle"/></Node>
  <Node name="slider" anchors="bottom" position="0, 110" size="600, 28"><Image plain="true" colour="#FFFDF8"/><Slider value="0.4" handle="slider/handle" fill="slider/fill"/>
    <Node name="fill"><Image plain="true" colour="#45B97C"/></Node>
    <Node name="handle" size="70, 70"><Image sprite="Sprites/Common/star"/></Node></Node>
  <Node name="faded" anchors="bottom left" position="220, 170" rotation="0, 0, 12" size="260, 110"><AlphaGroup alpha="0.6"/><Image plain="true" colour="#FFA63D"/>
    <Node name="text" anchors="fill"><Text text="ā á ǎ à" size="64" colour="#FFFFFF"/></Node></Node>
</Node>)";

class GalleryTest : public PlayerTest { };

TEST_F(GalleryTest, EveryElementFitsEveryScreen)
{
    Show(gallery);
    for (const auto& [name, size] :
        { std::pair("wide", Vec2(1920, 1080)), { "tablet", Vec2(1024, 768) }, { "phone", Vec2(2340, 1080) } }) {
        // The size changes while the screen is already showing, so the same nodes have to be laid
        // out again each time; the half second gives them the frames to do so.
        Screen::SetSize(size);
        Play(0.5s);
        EXPECT_TRUE(Picture(std::string("gallery-") + name));
        // The canvas has its origin in the middle, so its edges lie at plus and minus half its
        // size.
        const Vec2 half = Screen::CanvasSize() / 2;
        // The question takes its size from its text and the cards take their places from a Row, so
        // these rectangles are results of the layout and not just numbers from the markup.
        for (const char* path : { "ui/head/question", "ui/cards/apple", "ui/cards/list", "ui/slider", "ui/faded" }) {
            const Node& node = At(path);
            // LocalRect is in the node's own coordinates. FromLocal brings two opposite corners
            // into those that are compared with the canvas.
            const Vec3 low = node.FromLocal({ node.LocalRect().x, node.LocalRect().y }),
                       high = node.FromLocal({ node.LocalRect().Right(), node.LocalRect().Top() });
            // The comparison is strict, so a node that only touches an edge fails as well.
            EXPECT_TRUE(low.x > -half.x && high.x < half.x && low.y > -half.y && high.y < half.y)
                << path << " on the " << name;
        }
    }
}

TEST_F(GalleryTest, ElementsMayGoInTheMiddleOfAnything)
{
    Show(gallery);
    Frames(2);
    // Each of these destroys the screen while the engine is walking over it.
    const auto destroy = [this] { At("ui").Destroy(); };
    // The ways are a step of a tween, the end of an animation, a changed text, a dragged slider
    // and a clicked button. Each looks up its nodes when it runs and not when the list is built,
    // because the screen from the round before is gone by then.
    const std::vector<std::function<void()>> ways {
        [&] { MoveXTo(&At("ui/chick"), 0, 0.1s)->OnStep(On(&At("ui"), destroy)); },
        [&] { At("ui/chick").Get<Figure>()->completed.Add(On(&At("ui"), [=](const auto&) { destroy(); })); },
        [&] {
            // The handler has to be there before SetText, whose change sets it off. The text
            // differs from the one in the markup, so there is a change to tell.
            At("ui/head/question").Get<Text>()->changed.Add(On(&At("ui"), destroy));
            At("ui/head/question").Get<Text>()->SetText("?");
        },
        [&] {
            // This event passes a float, which destroy does not take, so a lambda drops it.
            At("ui/slider").Get<Slider>()->changed.Add(On(&At("ui"), [=](float) { destroy(); }));
            Drag(At("ui/slider"), { 200, 0 });
        },
        [&] {
            At("ui/cards/apple").Get<Button>()->click.Add(On(&At("ui"), destroy));
            Tap("ui/cards/apple");
        },
    };
    for (const auto& way : ways) {
        // The first way uses the screen shown above. Each later one normally finds the scene empty
        // and needs a new one.
        if (Scenes::Roots().empty())
            Show(gallery);
        // Gives a new screen two frames to be laid out before the way drags or taps at places on
        // it.
        Frames(2);
        way();
        // Long enough for the tween of 0.1 s, and for the chick's animation to come to the end
        // that the second way waits for.
        Play(4s);
        // An empty scene shows that the callback really ran; a way that never set it off would
        // leave the screen standing.
        EXPECT_TRUE(Scenes::Roots().empty());
    }
}

}
}
