/*
 * Builds the short movements that panels, cards and new screens share, and hands back the running
 * tween or, where pictures have to arrive first, a task. Shake and FlyInto end older tweens on
 * their node before they start. The fades and the veil work on one AlphaGroup, which a node gets
 * if it has none.
 */
#include "screens/animation/Motions.h"

#include "engine/graphics/Arrival.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Canvas.h"

namespace QuillbayTemplate {

using namespace engine;

Ptr<Tween> Shake(Ptr<Node> panel, const std::array<float, 6>& way)
{
    Tween::KillAll(*panel);
    const Ptr<Sequence> shake = Sequence::Start(panel.Get());
    // Four swings of 0.1 s and two of 0.05 s make the half second.
    for (size_t i = 0; i < way.size(); ++i)
        shake->Then(MoveXTo(panel, way[i], i < 4 ? 0.1s : 0.05s)->SetEase(Eases::InOutCubic));
    // The way ends off the middle, at 6 by default, so the panel has to be put back here.
    shake->OnEnd(On(panel.Get(), [panel] { panel->SetLocalPosition({}); }));
    return shake;
}

Ptr<Tween> Rock(Ptr<Node> node)
{
    const Ptr<Sequence> rocking = Sequence::Start(node.Get());
    // From -6 to 6 is twice as far as from 0 to -6 and gets twice the time. The last turn leads
    // back to 0, so nothing has to be reset.
    for (const auto& [angle, time] : { std::pair(-6.f, 0.1), { 6.f, 0.2 }, { -3.f, 0.1 }, { 3.f, 0.1 }, { 0.f, 0.1 } })
        rocking->Then(TurnTo(node, { 0, 0, angle }, Seconds(time)));
    return rocking;
}

Ptr<Tween> Hop(Ptr<Node> node)
{
    // Read before anything moves, as the hop ends on it: from 100 it goes to 91, 121 and 100. The
    // node should therefore be at rest.
    const float y = node->LocalPosition().y;
    return Sequence::Start(node.Get())
        ->Then(MoveYTo(node, y - 9, 0.2s)->SetEase(Eases::InOutCubic))
        ->Then(MoveYTo(node, y + 21, 0.2s)->SetEase(Eases::InOutCubic))
        ->Then(MoveYTo(node, y, 0.1s)->SetEase(Eases::InOutCubic));
}

// Puts the node one order above the nearest canvas up the tree that sorts for itself, for example
// 5 above a 4. Without such a canvas it keeps its layer and order.
static void BringForward(Node& node)
{
    const Ptr<Canvas> own = node.GetOrAdd<Canvas>();
    own->SetOverridesSorting(true);
    for (Ptr<Node> above = node.Parent(); above; above = above->Parent()) {
        const Ptr<Canvas> around = above->Get<Canvas>();
        if (!around || !around->OverridesSorting())
            continue;
        own->SetLayer(around->Layer());
        return own->SetOrder(around->Order() + 1);
    }
}

Ptr<Tween> FlyInto(Node& card, Ptr<Node> place, Seconds time)
{
    Tween::KillAll(card);
    // Comes before BringForward, which searches upwards from the new parent.
    card.SetParent(place.Get(), Keep::OnScreen);
    BringForward(card);
    TurnTo(&card, {}, time);
    ScaleTo(&card, 1, time + 0.1s)->SetEase(Eases::OutBack);
    SizeTo(&card, place->Size(), time);
    // The move ends 0.1 s before the scaling; from then on the card no longer sorts for itself.
    return MoveTo(&card, {}, time)->OnEnd(On(&card, [&card] { card.Get<Canvas>()->SetOverridesSorting(false); }));
}

namespace {

struct Veil { // falls in any case; what it hides can't be pressed
    explicit Veil(Node& node) : group(node.GetOrAdd<AlphaGroup>())
    {
        group->alpha = 0;
        group->interactable = false;
    }
    Veil(const Veil&) = delete;
    ~Veil()
    {
        // The group may be gone with its screen when the wait ends.
        if (!group)
            return;
        group->alpha = 1;
        group->interactable = true;
    }
    const Ptr<AlphaGroup> group;
};

}

Task<> AwaitPictures(Ptr<Node> screen, CancelToken token)
{
    const Veil veil(*screen);
    co_await PicturesArrive(token);
}

Task<> FadeInWithPictures(Ptr<Node> screen, CancelToken token)
{
    co_await AwaitPictures(screen, token);
    // Starts from 0 again, although the veil has left alpha at 1. A cancelled wait doesn't get
    // here, so that screen appears without a fade.
    FadeIn(*screen);
}

Ptr<Tween> FadeIn(Node& node, Seconds time)
{
    const Ptr<AlphaGroup> group = node.GetOrAdd<AlphaGroup>();
    group->alpha = 0;
    return FadeTo(group, 1, time);
}

Ptr<Tween> PopIn(Node& node, float scale)
{
    node.SetShown(true);
    node.SetScale(0.4f * scale);
    return ScaleTo(&node, scale, 0.25s)->SetEase(Eases::OutBack);
}

// The node stays where it is at alpha 0 and isn't hidden here.
Ptr<Tween> FadeOut(Node& node) { return FadeTo(node.GetOrAdd<AlphaGroup>(), 0, 0.2s); }

}
