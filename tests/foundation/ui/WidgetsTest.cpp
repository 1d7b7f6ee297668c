/*
 * Tests an alert dialog, a text node that picks one of its children, and line breaking around
 * punctuation. The dialog tests build a small scene with a UIManager, open the dialog through
 * UIHelp and tap its buttons. The text tests set words and then read which children are shown or
 * where the lines begin.
 */
#include "Harness.h"

#include "engine/core/Pattern.h"
#include "engine/ui/Pointer.h"
#include "foundation/animation/IconAnimations.h"
#include "foundation/animation/TextFlashMgr.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "foundation/ui/AlertDialog.h"
#include "foundation/ui/ButtonPointer.h"
#include "foundation/ui/FixLineBeginSymbol.h"
#include "foundation/ui/ImageWithHole.h"
#include "foundation/ui/ScreenFit.h"
#include "foundation/ui/TextNode.h"
#include "foundation/ui/UIBaseManager.h"
#include "foundation/ui/UIName.h"
#include "foundation/ui/UIUtil.h"
#include "resources/KiteResManager.h"
#include "startup/LessonData.h"

namespace QuillbayTemplate {
namespace {

class WidgetsTest : public PlayerTest { };

// ---- The dialog

struct TestResources : KiteResManager {
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component>) override { return Templates::Load(path); }
};

class AlertDialogTest : public PlayerTest {
protected:
    AlertDialogTest()
    {
        // The resources are installed before the scene and removed after it is cleared, so no part
        // of the scene is left without them.
        KiteResManager::Install(Make<TestResources>());
        Show("<Node name='ui'><Canvas/><Node name='bg' anchors='fill'><Image sprite='Sprites/BG/NewHomeWorkBg'/></Node>"
             "<UIManager ShowUIRoot='shown' HiddenRoot='hidden'/>"
             "<Node name='shown' anchors='fill'/><Node name='hidden'/></Node>");
    }
    ~AlertDialogTest() override
    {
        Scenes::Clear();
        KiteResManager::Install(nullptr);
        KiteEventManager::Instance().UnRegisterAllEvent();
    }
    void Ask(List<std::string> buttons)
    {
        const OpenAlertDialogParams::Reaction say = On(UIBaseManager::Instance().Get(), [this](Ptr<BaseUI> dialog) {
            said += "click ";
            UIHelp::Close(dialog);
        });
        // Reactions belong to the buttons by position: the first has none, the second and third
        // note the click and close the dialog. With a single button the other two are left over.
        UIHelp::OpenCommonUI(std::make_shared<OpenAlertDialogParams>(UIName::AlertDialog, "下载失败",
            "有些图片和声音没有下载好，换一个网络再试一次吧。", std::move(buttons),
            List<OpenAlertDialogParams::Reaction> { nullptr, say, say }));
    }
    std::string said;
};

TEST_F(AlertDialogTest, OffersAnyNumberOfButtons)
{
    Ask({ "再试一次", "退出", "Help" });
    Frames(2);
    Picture("alert");
    const std::string buttons = "ui/shown/AlertDialog/Card/Buttons";
    ASSERT_EQ(At(buttons).Children().size(), 3u);
    // A button without a reaction also leaves the dialog open, which is why the third one can
    // still be tapped.
    Tap(*At(buttons).Child(0)); // has nothing to do
    EXPECT_EQ(said, "");
    Tap(*At(buttons).Child(2));
    EXPECT_EQ(said, "click ");
    EXPECT_TRUE(UIBaseManager::Instance()->Stack().empty() || !UIBaseManager::Instance()->Stack()[0]);

    Ask({ "好" });
    Frames();
    // Asking with one text after three must leave no second button visible.
    EXPECT_FALSE(At(buttons).Child(1)->IsShown());
    Send(QuillEventName::UnloadOrvix);
    EXPECT_TRUE(At("ui/shown").Children().empty());
    UIHelp::OpenCommonUI(std::make_shared<OpenCommonEventParams>(UIName::AlertDialog)); // nobody could close it
    EXPECT_TRUE(At("ui/shown").Children().empty());
}

// ---- Texts

TEST_F(WidgetsTest, ATextNodeShowsWhatSuitsTheLesson)
{
    Show("<Node name='text'><TextNode CnWord='cn' EnWord='en' PyWord='py'/>"
         "<Node name='cn'><Text/></Node><Node name='en'><Text/></Node><Node name='py'><Text/></Node></Node>");
    const Ptr<TextNode> text = At("text").Get<TextNode>();
    // Joins the names of all shown children, so "cn" also proves that the other two are hidden.
    const auto shown = [&](const char* words) {
        text->SetText(words);
        text->Show();
        std::string names;
        for (const Own<Node>& child : At("text").Children())
            names += child->IsShown() ? child->Name() : "";
        return names;
    };
    EXPECT_EQ(shown("你好"), "cn");
    EXPECT_EQ(shown("ni3hao3"), "py");
    // The same Chinese words now go to the English child: the lesson's language decides, while
    // syllables with tone digits went to the pinyin child before.
    LessonData::instance().BusinessLanguage = LessonData::Language::English;
    EXPECT_EQ(shown("你好"), "en");
    text->Hide();
    EXPECT_FALSE(text->EnWord->IsActive());
}

TEST_F(WidgetsTest, NoLineBeginsWithAMark)
{
    // A line has room for four characters.
    Show("<Node name='page'><Node name='beside' size='230, 400'><Text size='50'/><FixLineBeginSymbol/></Node>"
         "<Node name='itself' size='230, 400'><SortText size='50'/></Node></Node>");
    // At size 50 four characters take 200 of the 230 units and a fifth would need 250. In the
    // second case the full stop would start line two, so the character before it moves down as
    // well. In the third, two marks follow each other and the character before both goes along. A
    // text of marks alone has no such character and breaks after four.
    const struct {
        const char *text, *lines;
    } cases[]
        = { { "今天天气好。", "今天天气|好。" }, { "今天天气。我们去公园玩，好吗", "今天天|气。我们|去公园|玩，好吗" },
              { "今天天！。好", "今天|天！。好" }, { "今天天<color=#112233>气</color>。", "今天天|气。" },
              { "，，，，，，", "，，，，|，，" }, { "今天天气\n，好", "今天天气|，好" } };
    for (const Ptr<Text>& text : At("page").AllBelow<Text>()) {
        for (const auto& [written, expected] : cases) {
            text->SetText(written);
            Frames();
            std::string lines;
            std::u16string units = ToUnits(text->GetText());
            // Bars are inserted from the last line backwards, since an insertion would shift the
            // starts of the lines behind it. The first line gets none.
            for (size_t i = text->Lines().size(); --i > 0;)
                units.insert(text->Lines()[i].first, 1, '|');
            // Line feeds and color tags are taken out, so that only the visible characters and the
            // places of the breaks are compared.
            lines = Pattern("\\n|</?color[^>]*>").Replace(FromUnits(units), "");
            EXPECT_EQ(lines, expected) << text->GetNode().Name();
        }
    }
}

}
}
