#include "questions/fun/CatchDollMgr.h"

#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "screens/Random.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(LuffsArm, Component, target)
ALSO_NAMED(engine::Button, ButtonHandlers)
FIELDS(CatchDollMgr, Component, catchDollButton, goOnButton, HorMovingHook, VerMovingHook, hookTargetParent, boxesRoot,
    boxItem, giftBoxRoot, HorMovingHookDefaultHeight, boxTargetPosYGap)

void CatchDollMgr::WhenCreated()
{
    for (const Ptr<Button>& button : { catchDollButton, goOnButton }) {
        button->click.Add(On(this, [this] { wasPressed = true; }));
        button->interactable = false;
    }
    goOnButton->GetNode().SetShown(false);
    giftBoxRoot->SetShown(false);
}

void CatchDollMgr::Init(const List<Vec2>& places)
{
    giftBoxRoot->SetShown(false);
    dolls = Utils::ShowChildren(*boxesRoot, *boxItem, int(places.size()));
    for (size_t i = 0; i < places.size(); ++i)
        dolls[i]->SetLocalPosition(places[i]);
    const Vec3 stand = HorMovingHook->WorldPosition();
    HorMovingHook->SetWorldPosition(
        { dolls.empty() ? stand.x : dolls[0]->WorldPosition().x, HorMovingHookDefaultHeight, stand.z });
    dolls = RandomHelper::Shuffle(dolls);
}

Task<> CatchDollMgr::Pressed(Ptr<BaseUI> screen)
{
    const Ptr<Button> button = dolls.empty() ? goOnButton : catchDollButton;
    for (const Ptr<Button>& one : { catchDollButton, goOnButton })
        one->GetNode().SetShown(one == button);
    wasPressed = false;
    button->interactable = true;
    co_await Until([this] { return wasPressed; }, screen->Ct());
    button->interactable = false;
    giftBoxRoot->SetShown(false);
}

Ptr<Button> CatchDollMgr::Ready() const
{
    return goOnButton->interactable ? goOnButton : catchDollButton->interactable ? catchDollButton : nullptr;
}

// Evenly paced: a longer way takes longer.
static auto Go(Ptr<Node> node, Vec3 to, float speed, Ptr<BaseUI> screen)
{
    const float way = (to - node->WorldPosition()).Length();
    return MoveWorldTo(node, to, Seconds(way / speed))->End(screen->Ct());
}

Task<> CatchDollMgr::Catch(Ptr<BaseUI> screen)
{
    catchDollButton->interactable = false;
    giftBoxRoot->SetShown(false);
    if (dolls.empty())
        co_return;
    const Ptr<Node> doll = dolls.back();
    dolls.pop_back();
    const Ptr<Figure> claw = VerMovingHook->GetBelow<Figure>(), body = doll->GetBelow<Figure>();

    const Vec3 place = doll->WorldPosition(), carriage = HorMovingHook->WorldPosition();
    co_await Go(HorMovingHook, { place.x, carriage.y, carriage.z }, 2, screen);
    const Vec3 above = VerMovingHook->WorldPosition();
    co_await Go(VerMovingHook, { above.x, place.y + boxTargetPosYGap, above.z }, 1.5f, screen);
    claw->Play("shut", false);
    co_await screen->Delay(0.3s);
    doll->SetParent(hookTargetParent.Get(), Keep::OnScreen);
    body->Play("hang", true);
    co_await Go(VerMovingHook, above, 1.5f, screen);
    co_await screen->Delay(0.5s);
    doll->SetShown(false);
    claw->Play("open", false);
    co_await screen->Delay(0.5s);
}

void CatchDollMgr::OpenGiftBox()
{
    giftBoxRoot->SetShown(true);
    giftBoxRoot->GetBelow<Figure>()->Play("open", false);
}

}
