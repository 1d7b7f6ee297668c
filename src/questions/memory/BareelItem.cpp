#include "questions/memory/BareelItem.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Pointer.h"
#include "launch/QuillDebug.h"
#include "screens/SoundManager.h"

#include <numbers>

namespace QuillbayTemplate {

FIELDS(BareelItem, Component, forceNum, IsTest)
FIELDS(BareelItemLayer, Component)

void BareelItem::WhenEnabled() { Get<Body>()->touched.Set(Bind(this, &BareelItem::OnTouched)); }

void BareelItem::Push()
{
    const double way = RandomFraction() * 2 * std::numbers::pi;
    const Vec2 force = Vec2 { float(std::cos(way)), float(std::sin(way)) } * forceNum;
    QuillDebug::Log(Format("力的方向坐标：({0},{1})", force.x, force.y));
    Get<Body>()->Push(force);
}

void BareelItem::AddForceToItem()
{
    Push();
    isForce = true;
}

void BareelItem::EveryFrame()
{
    if (IsTest && Pointer::WentDown())
        Push();
    if (!isForce)
        return;
    const Vec2 way = Get<Body>()->Speed();
    const float speed = way.Length();
    QuillDebug::Log(Format("【速度】({0},{1})", way.x, way.y));
    isStart |= speed > 0;
    if (!isStart || speed >= 0.5f)
        return;
    QuillDebug::Log("【速度】移动结束");
    isForce = isStart = false;
    const Ptr<Node> node = &GetNode();
    const Ptr<Sequence> shake = Sequence::Start(node.Get());
    for (const float angle : { 5.f, -5.f, 3.f, -2.f, 0.f })
        shake->Then(TurnTo(node, { 0, 0, angle }, 0.1s));
}

// Barrels that were only put there touch each other, too.
void BareelItem::OnTouched(Ptr<Body> other)
{
    const bool moves = Get<Body>()->Speed().Length() > 0 || other->Speed().Length() > 0;
    if (!moves || !other->Get<BareelItem>())
        return;
    QuillDebug::Log(_audioName.empty() ? "播放碰撞声音，名字为空" : "翻桶 播放碰撞声音=======");
    SoundManager::Instance().PlayUiSound(_audioName);
}

// The barrels of a row keep their order, or they would change places for ever.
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
