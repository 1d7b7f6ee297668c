#pragma once
#include "engine/ui/Text.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

class TextFlashMgr;

// One line of it: the text twice, the upper one in another colour and behind a mask.
class ItemFlashCtrl : public Component {
    HAS_FIELDS
public:
    Ptr<Text> ShowText, ShowMaskText;
    Ptr<Node> MaskRectTransform; // from the left edge on, as wide as the line is swept
    Ptr<TextFlashMgr> FlashMgr;

    void InitText(const std::string& showMsg, const std::string& currentText, Ptr<TextFlashMgr> flashMgr);
    Task<> PlayAni(float disTime, Ptr<BaseUI> baseUi); // seconds a character
};

// Sweeps a colour over a text as it is read, line by line.
class TextFlashMgr : public Component {
    HAS_FIELDS
public:
    Ptr<Text> InitText; // hidden; texts are measured with it
    Ptr<Node> NowRectTransform; // as wide as a line may be
    Ptr<Node> Item, ItemParent; // the original of a line, and where the lines stand
    Colour ShowColor, MaskColor;

    // The current text, a part of it, stands out when it is swept.
    void InitShowText(const std::string& showText, const std::string& currentText = {});
    Task<> PlayAni(Ptr<BaseUI> baseUI);
    void SetShowTextColor(Colour color);
    void DoShowTextColor(Colour color, float time);
    static float GetTextMsgWidth(const Text& text, const std::string& msg) { return text.WidthOf(msg); }

private:
    List<Ptr<ItemFlashCtrl>> ItemList;
    std::string ShowAllText;
};

}
