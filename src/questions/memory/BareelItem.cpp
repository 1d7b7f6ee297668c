#include "questions/memory/BareelItem.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "screens/SoundManager.h"

#include <numbers>

namespace QuillbayTemplate {

FIELDS(BareelItem, Component, forceNum)
FIELDS(BareelItemLayer, Component)

void BareelItem::WhenEnabled() { Get<Body>()->touched.Set(Bind(this, &BareelItem::OnTouched)); }

void BareelItem::AddForceToItem()
{
    const double way = RandomFraction() * 2 * std::numbers::pi;
    Get<Body>()->Push(Vec2 { float(std::cos(way)), float(std::sin(way)) } * forceNum);
    isForce = true;
}

void BareelItem::EveryFrame()
{
    if (!isForce)
        return;
    const float speed = Get<Body>()->Speed().Length();
    isStart |= speed > 0;
    if (!isStart || speed >= 0.5f)
        return;
    isForce = isStart = false;
    const Ptr<Node> node = &GetNode();
    const Ptr<Sequence> shake = Sequence::Start(node.Get());
    for (const float angle : { 5.f, -5.f, 3.f, -2.f, 0.f })
        shake->Then(TurnTo(node, { 0, 0, angle }, 0.1s));
}

// Both hear of it, and one of them says so.
void BareelItem::OnTouched(Ptr<Body> other)
{
    if (other->Get<BareelItem>() && other->Number() < Get<Body>()->Number())
        SoundManager::Instance().PlayUiSound(_audioName);
}

// Those of one row keep their order, or they would change places for ever.
void BareelItemLayer::EveryFrame()
{
    const auto& children = GetNode().Children();
    std::vector<std::pair<long, size_t>> order; // depth, and place so far
    for (size_t i = 0; i < children.size(); ++i)
        order.emplace_back(-std::lround(children[i]->LocalPosition().y * 10), i);
    if (std::is_sorted(order.begin(), order.end()))
        return;
    const std::vector<Ptr<Node>> barrels(children.begin(), children.end());
    std::sort(order.begin(), order.end());
    for (const auto& [depth, place] : order)
        barrels[place]->MoveToFront();
}

}
