#include "questions/fun/FunDrawImageUI.h"

#include "engine/core/Clock.h"
#include "engine/core/Later.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "questions/fun/ScreenShut.h"
#include "questions/words/CourseLogics.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(FunDrawImageColorItem, ItemBase, ThisBtn, Paint, Chosen)
FIELDS(FunDrawImageUI, QFunSecondBaseUI, DrawImageTransform, ColorPalette, DrawImageParentCanvasGroup, BgItemCtrl,
    ColorItem, NowSelectImageColor, ScreenShutBtn, ShowScreenShut)
ALSO_NAMED(QwItemBase, FunDrawItemCtrl)

// ---- Colours

void FunDrawImageColorItem::Init(Colour thisColor, Ptr<FunDrawImageUI> baseUI)
{
    BaseUI = baseUI;
    Color = Paint->colour = thisColor;
    ThisBtn->click.Set(Bind(this, &FunDrawImageColorItem::OnTap));
}

void FunDrawImageColorItem::OnTap() { BaseUI->SelectColor(Color); }

void FunDrawImageUI::SelectColor(Colour color)
{
    NowSelectColor = NowSelectImageColor->colour = color;
    for (const Ptr<FunDrawImageColorItem>& one : colours)
        one->Chosen->SetShown(one->Color == color);
}

// ---- The picture

static constexpr Vec2 picturePlace { -300, -40 }, palettePlace { 750, 0 }, finishedPlace { 0, -40 };

// Just beyond the edge of the screen, however wide that is.
static float Outside(const Node& node) { return (Screen::CanvasSize().x + node.Width()) / 2; }

static Ptr<Graphic> LookOf(const QwItemBase& region) { return region.MainBody->Get<Graphic>(); }

void FunDrawImageUI::Build()
{
    const List<std::string>& all = UIConstants::DrawColorList;
    colours = Utils::AddChildrenInLayoutGroup<FunDrawImageColorItem>(
        ColorItem->GetNode().Parent(), &ColorItem->GetNode(), int(all.size()));
    for (size_t i = 0; i < all.size(); ++i) {
        Colour colour;
        ParseValue(all[i], colour);
        colours[i]->Init(colour, this);
    }
    SelectColor(colours[0]->Color);

    ShowScreenShut->Clear();
    Scene()->ShowItems(this, *FunLogic(), {}, FunLogic()->GetCarrierDataList().size());
    for (const Ptr<QwItemBase>& region : Scene()->ItemList) {
        region->GetNode().SetLocalPosition(region->ResData->GetPos());
        if (const Ptr<Graphic> look = LookOf(*region))
            look->colour = {};
    }
    BgItemCtrl->colour = {};
    ScreenShutBtn->click.Set(Bind(this, &FunDrawImageUI::ScreenShutFunc));

    for (const Ptr<Node>& moving : { DrawImageTransform, ColorPalette }) {
        Tween::KillAll(*moving);
        moving->SetShown(false); // it would pass over the page that slides
    }
    Tween::KillAll(*DrawImageParentCanvasGroup);
    DrawImageTransform->SetLocalPosition({ -Outside(*DrawImageTransform), picturePlace.y });
    ColorPalette->SetLocalPosition({ Outside(*ColorPalette), palettePlace.y });
    DrawImageParentCanvasGroup->alpha = 0;
}

Task<> FunDrawImageUI::PlayStartAudio()
{
    co_await MoveInAni();
    IsCanCtrl = true;
}

Task<> FunDrawImageUI::MoveInAni()
{
    DrawImageTransform->SetShown(true);
    ColorPalette->SetShown(true);
    MoveTo(DrawImageTransform, picturePlace, 0.5s);
    co_await MoveTo(ColorPalette, palettePlace, 0.5s)->End(Ct());
    co_await FadeTo(DrawImageParentCanvasGroup, 1, 0.5s)->End(Ct());
}

Task<> FunDrawImageUI::MoveOutAni()
{
    MoveTo(ColorPalette, { Outside(*ColorPalette), palettePlace.y }, 0.5s)->OnEnd(On(ColorPalette.Get(), [this] {
        ColorPalette->SetShown(false);
    }));
    co_await MoveTo(DrawImageTransform, finishedPlace, 0.5s)->End(Ct());
}

// ---- Colouring

void FunDrawImageUI::EveryFrame()
{
    constexpr double soon = 0.2;
    for (const PointerEvent& step : Pointer::Steps()) {
        const bool isOnSheet = step.under == &BgItemCtrl->GetNode();
        if (step.wentDown && isOnSheet && Clock::Time() > regionTouched + soon) // else the hand comes with its finger
            tapping.insert(step.finger);
        if ((step.wentDown || step.moved != Vec2()) && PaintRegion(step.under)) { // not by a hand that rests
            tapping.clear();
            if (step.wentDown)
                regionTouched = Clock::Time();
        }
        if (!step.wentUp)
            continue;
        regionTouched = -1;
        if (tapping.erase(step.finger) && !step.isCutOff && IsCanCtrl && isOnSheet)
            BgItemCtrl->colour = NowSelectColor;
    }
}

bool FunDrawImageUI::PaintRegion(const Ptr<Node>& under)
{
    const Ptr<QwItemBase> region = under ? under->GetAbove<QwItemBase>() : nullptr;
    if (!region)
        return false;
    const Ptr<Graphic> look = LookOf(*region);
    if (IsCanCtrl && look->colour != NowSelectColor) {
        QuillDebug::Log("Target Position: " + region->ResData->ResourcePath);
        look->colour = NowSelectColor;
    }
    return true;
}

Task<> FunDrawImageUI::ScreenShutFunc()
{
    if (!IsCanCtrl || std::exchange(ThisQIsOver, true))
        co_return;
    IsCanCtrl = false;
    co_await MoveOutAni();
    const Pixels picture = co_await ShowScreenShut->GetScreenShut(DrawImageTransform);
    Later<Bytes> file([picture] { return picture ? EncodePng(picture) : Bytes(); });
    co_await OpenStarUi();
    if (const Ptr<DrawLogic> logic = SimpleLogic.As<DrawLogic>())
        logic->ScreenShutBytes = file.Take();
    QuestionSuccess();
}

}
