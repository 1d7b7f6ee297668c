#include "Harness.h"

#include "engine/ui/Text.h"

namespace engine {
namespace {

class TextTest : public PlayerTest { };

TEST_F(TextTest, LooksRight)
{
    Show(R"(<Node name="ui"><Canvas/><Image plain="true" colour="#DDF2FD"/>
        <Node name="question" anchors="top" position="0, -140" size="1400, 160"><Text text="哪一个是苹果？🍎 “apple”" size="112" bold="true" colour="#3B4A63"/></Node>
        <Node name="pinyin" position="-480, 240" size="900, 130"><Text text="nǐ hǎo, lǜ sè /ˈæpl/" size="84" colour="#3B4A63"/></Node>
        <Node name="english" position="480, 240" size="900, 130"><Text text="The cat likes fish. 🐱🐟" size="84" colour="#3B4A63"/></Node>
        <Node name="frame" position="-480, -20" size="700, 300"><Image plain="true" colour="#FFFDF8"/><Text text="小猫说：“我喜欢吃鱼，你呢？”小狗说：“我……我喜欢骨头！”" size="56" colour="#3B4A63" alignment="TopLeft"/></Node>
        <Node name="fit" position="480, -20" size="700, 300"><Image plain="true" colour="#FFFDF8"/><Text text="小猫说：“我喜欢吃鱼，你呢？”小狗说：“我……我喜欢骨头！”" bestFit="true" minSize="20" maxSize="200" colour="#3B4A63"/></Node>
        <Node name="rich" position="-480, -330" size="900, 200"><Text text="&lt;size=88&gt;&lt;color=#D65F0D&gt;本次得分&lt;/color&gt;&lt;/size&gt;&#10;再来 &lt;color=red&gt;120&lt;/color&gt; 分 a &lt; b" size="56" colour="#3B4A63"/></Node>
        <Node name="outline" position="480, -330" size="900, 200"><Text text="真棒！Good 🎉" size="112" colour="#FFFFFF" outline="#E98A1C" outlineWidth="6"/></Node>
        <Node name="small" anchors="bottom" position="0, 60" size="1800, 60"><Text text="第 3/8 题 · 安静的标记 quiet signs, jìng 44 and 28" size="28" colour="#6D7D97"/></Node>
    </Node>)");
    Frames();
    Picture("text");
    Screen::SetSize({ 1024, 768 });
    Frames();
    Picture("text-tablet");
}

}
}
