#include "questions/games/QuestionPanelUI.h"

#include "engine/motion/Tween.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(QuestionPanelUI, Component, speed, behind)
ALSO_NAMED(QuestionPanelUI, RacingCarTopPanelCtrl)

Task<> QuestionPanelUI::Slide(float y, CancelToken ct)
{
    const Ptr<Node> panel = &GetNode();
    Tween::KillAll(*panel);
    const Vec2 from = panel->AnchoredPosition().XY();
    co_await MoveAnchoredTo(panel, { from.x, y }, Seconds(std::abs(y - from.y) / speed))->End(ct);
}

Task<> QuestionPanelUI::QuestionPanelDown(CancelToken ct)
{
    constexpr float corners = 420; // of the screen: a button, and a sign
    Node& panel = GetNode();
    panel.SetShown(true);
    Utils::ResizeContent(&panel); // it is as large as what it shows
    panel.SetScale(std::min(1.f, (panel.Parent()->Width() - corners) / panel.Width()));
    panel.SetAnchoredPosition({ panel.AnchoredPosition().x, panel.Height() });
    return Slide(behind * panel.Scale().y, ct);
}

Task<> QuestionPanelUI::QuestionPanelUp(CancelToken ct)
{
    co_await Slide(GetNode().Height(), ct);
    GetNode().SetShown(false);
}

}
