#include "questions/fun/aloud/FunReadFollowFloatBalloonIMgr.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/aloud/CatchWordUI.h"
#include "questions/fun/aloud/MovingItem.h"
#include "screens/Random.h"

#include <numbers>

namespace QuillbayTemplate {

FIELDS(FunReadFollowFloatBalloonIMgr, Component, BALLOONS_MAX, balloonStartGap, slingAniPlayCtrl, stone)

void FunReadFollowFloatBalloonIMgr::WhenCreated()
{
    _funCtrl = Get<CatchWordUI>();
    SetSlingActive(false);
    slingPos = slingAniPlayCtrl->WorldPosition();
    for (int i = 0; i < BALLOONS_MAX; ++i)
        balloonsStartValues.push_back(balloonStartGap * float(i));
}

void FunReadFollowFloatBalloonIMgr::InitGetAllBalloonSpineData()
{
    AllBalloonList = _funCtrl->FunLogic()->GetCarrierDataList();
    StartPointList = _funCtrl->FunLogic()->GetPointDataList();
}

// ---- A set

void FunReadFollowFloatBalloonIMgr::PlaceBalloons()
{
    const int count = std::min(BALLOONS_MAX, int(AllBalloonList.size()));
    const Ptr<FunScene> scene = _funCtrl->Scene();
    scene->ShowItems(_funCtrl, *_funCtrl->FunLogic(), {}, size_t(count));
    const List<Vec2> places = Utils::GetRandomPos(StartPointList, count, Utils::GetRandomSeed());
    BalloonItemList.clear();
    for (const Ptr<QwItemBase>& item : scene->ItemList) {
        if (BalloonItemList.size() < places.size())
            item->GetNode().SetLocalPosition(places[BalloonItemList.size()]);
        item->tapped.Add(Bind(_funCtrl.Get(), &CatchWordUI::OnTap));
        BalloonItemList.push_back(item.As<MovingItem>());
    }
}

void FunReadFollowFloatBalloonIMgr::StartBalloons()
{
    IsSelectRight = IsSelect = wasSeen = false;
    SetSlingActive(true);
    CreateBalloons();
}

void FunReadFollowFloatBalloonIMgr::CreateBalloons()
{
    gotIndexList.clear();
    PlaceBalloons();
    const List<Ptr<MovingItem>> balloons = BalloonItemList;
    const Ptr<MovingItem> right = balloons.empty() ? nullptr : AnyOf(balloons);
    for (const Ptr<MovingItem>& balloon : balloons)
        CreateOneBalloon(balloon, balloon == right);
    CheckLoop();
}

Task<> FunReadFollowFloatBalloonIMgr::CreateOneBalloon(Ptr<MovingItem> balloon, bool isWithText)
{
    constexpr float least = 10; // also when it stands still
    if (isWithText) {
        balloon->OptionData = _funCtrl->SimpleData->GetAnswer();
        balloon->ShowMsg->SetText(_funCtrl->Word());
    }
    co_await Cross(balloon, std::max(balloon->PlayIdleLoop(GetDurGap()), least));
    if (!isWithText || !IsSelectRight) // else it is being caught
        DestroyItem(balloon);
}

// Once a thing has left the screen, nobody waits for the rest of its way.
Task<> FunReadFollowFloatBalloonIMgr::Cross(Ptr<MovingItem> thing, float atMost)
{
    const double end = Clock::Time() + atMost;
    for (const bool isThere : { true, false }) {
        co_await Until(
            [=] {
                const Node& node = thing->GetNode();
                return IsInSight(node, -std::max(node.Width(), node.Height()) / 2) == isThere || Clock::Time() >= end;
            },
            _funCtrl->Ct());
    }
}

float FunReadFollowFloatBalloonIMgr::GetDurGap()
{
    int slot;
    do
        slot = RandomNumber(0, BALLOONS_MAX - 1);
    while (gotIndexList.Contains(slot));
    gotIndexList.push_back(slot);
    return balloonsStartValues[slot];
}

void FunReadFollowFloatBalloonIMgr::DestroyItem(Ptr<MovingItem> item)
{
    std::erase(BalloonItemList, item);
    item->GetNode().SetShown(false);
    CheckLoop();
}

void FunReadFollowFloatBalloonIMgr::CheckLoop()
{
    if (!BalloonItemList.empty() || IsSelectRight)
        return;
    if (wasSeen)
        StartBalloons();
    else
        _funCtrl->ReadAtOnce();
}

Ptr<MovingItem> FunReadFollowFloatBalloonIMgr::Find(bool hasWord) const
{
    constexpr float enough = 100; // for a finger
    for (const Ptr<MovingItem>& one : BalloonItemList) {
        if (bool(one->OptionData) == hasWord && one->CanBeSeen() && IsInSight(one->GetNode(), enough))
            return one;
    }
    return nullptr;
}

void FunReadFollowFloatBalloonIMgr::EveryFrame() { wasSeen = wasSeen || Find(true); }

// ---- The shot

Task<> FunReadFollowFloatBalloonIMgr::SlingShot(Ptr<MovingItem> target)
{
    if (std::exchange(IsSelect, true))
        co_return;
    IsSelectRight = true;
    _funCtrl->PlayUISound("slingPull");
    if (const Ptr<FunGuideBase> sling = _funCtrl->Scene()->Guide(0)) {
        if (const Ptr<Figure> figure = sling->IsUseSpine ? sling->SpineAniPlayCtrl->SkeletonAni() : nullptr)
            figure->happened.Set(On(this, [=, this](const std::string&) { LetFly(figure, target); }));
        co_await SeeOut(sling->PlayRightAni(), _funCtrl->Ct());
    }
    SetSlingActive(false);
    _funCtrl->PlayUISound("balloonBoom");
    co_await SeeOut(target->PlayRightAni(), _funCtrl->Ct());
    FlyRightText(target);
    ClickRightBalloon();
    IsSelect = false;
}

void FunReadFollowFloatBalloonIMgr::LetFly(Ptr<Figure> sling, Ptr<MovingItem> target)
{
    stone->SetRootPosition(sling->GetNode().FromLocal(sling->BonePlace("stone").origin));
    stone->SetShown(true);
    MoveWorldTo(stone, target->GetNode().WorldPosition(), 0.2s)->SetEase(Eases::Linear)->OnEnd(On(this, [this] {
        stone->SetShown(false);
    }));
}

void FunReadFollowFloatBalloonIMgr::FlyRightText(Ptr<MovingItem> from) { _funCtrl->FlyRightText(from); }
void FunReadFollowFloatBalloonIMgr::ClickRightBalloon() { _funCtrl->ClickRightBalloon(); }

// ---- Places and angles

float FunReadFollowFloatBalloonIMgr::DotToAngle(Vec3 from, Vec3 to)
{
    const float lengths = from.Length() * to.Length();
    const float dot = from.x * to.x + from.y * to.y + from.z * to.z;
    return lengths > 0 ? std::acos(std::clamp(dot / lengths, -1.f, 1.f)) * 180 / std::numbers::pi_v<float> : 0;
}

float FunReadFollowFloatBalloonIMgr::CalXGapValue(int index)
{
    if (index < 1 || index > 4)
        return 0;
    return BALLOON_X_GAP * float((index + 1) / 2) * (index % 2 ? -1 : 1);
}

}
