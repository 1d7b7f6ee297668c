#pragma once
#include "questions/fun/QFunSecondBaseUI.h"
#include "screens/stack/ItemBase.h"

#include <set>

namespace engine {
class AlphaGroup;
}

namespace QuillbayTemplate {

class FunDrawImageUI;
class QwItemBase;
class ScreenShut;

// A colour to choose.
class FunDrawImageColorItem final : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Button> ThisBtn;
    Ptr<Image> Paint;
    Ptr<Node> Chosen; // shows that it is
    Colour Color;

    void Init(Colour thisColor, Ptr<FunDrawImageUI> baseUI);

private:
    void OnTap();

    Ptr<FunDrawImageUI> BaseUI;
};

// A picture to colour: whatever region the finger touches or passes takes the chosen colour, as often as one likes.
// Nothing is judged, and the finished picture is kept with the question's logic.
class FunDrawImageUI : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> DrawImageTransform, ColorPalette; // the picture, and what it is coloured with
    Ptr<AlphaGroup> DrawImageParentCanvasGroup; // the regions
    Ptr<Image> BgItemCtrl; // what they lie on; it takes a tap, too, but no colour in passing
    Ptr<FunDrawImageColorItem> ColorItem; // the first of them
    Ptr<Image> NowSelectImageColor;
    Ptr<Button> ScreenShutBtn; // the picture is finished
    Ptr<ScreenShut> ShowScreenShut;

    Colour NowSelectColor;

    void SelectColor(Colour color);
    Task<> PlayStartAudio() override;
    void EveryFrame() override;

protected:
    void Build() override;

private:
    bool PaintRegion(const Ptr<Node>& under); // false: there is none
    Task<> MoveInAni();
    Task<> MoveOutAni();
    Task<> ScreenShutFunc();

    List<Ptr<FunDrawImageColorItem>> colours;
    std::set<int> tapping; // the fingers that came down on the sheet, if none has painted since
    double regionTouched = -1; // when a finger came down on one, until any is lifted
};

}
