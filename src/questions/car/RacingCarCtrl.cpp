#include "questions/car/RacingCarCtrl.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"

namespace QuillbayTemplate {

FIELDS(RacingCarCtrl, Component, ThisAniPlayCtrl, WheelEffectList, ThisBtn)

static constexpr float lane = 220; // from the middle of the road

// Of the car and of its wheels, for each kind of road.
static constexpr struct {
    const char *car, *wheels;
} looks[] = {
    { "dj-Zcxs", "dj-yanmu" },
    { "dj-nininglu", "dj-nilu" },
    { "dj-zhuan", "dj-shuiwa" },
    { "dj-Zcxs", "dj-yanmu" },
};

void RacingCarCtrl::Init()
{
    IsInitMove = IsRight = false;
    m_CarNowType = CarNowType::NormalRoad;
    Tween::KillAll(GetNode());
    GetNode().SetLocalPosition({ -lane, -500 });
    ThisAniPlayCtrl->SkeletonAni()->timeScale = 1;
    ThisAniPlayCtrl->PlayOneAni("dj-dazhaohu", true);
    PlayWheels("dj-yanmu");
    ThisBtn->interactable = true;
}

void RacingCarCtrl::Start()
{
    IsInitMove = true;
    ThisBtn->interactable = false;
    PlayCarEffectAni();
}

void RacingCarCtrl::SetNowType(CarNowType type)
{
    if (std::exchange(m_CarNowType, type) != type && IsInitMove)
        PlayCarEffectAni();
}

// ---- What it shows

void RacingCarCtrl::PlayWheels(const char* name)
{
    for (const Ptr<SpineAniPlayCtrl>& wheel : WheelEffectList)
        wheel->PlayOneAni(name, true);
}

void RacingCarCtrl::PlayCarEffectAni()
{
    ThisAniPlayCtrl->SkeletonAni()->timeScale = 1;
    ThisAniPlayCtrl->PlayOneAni(looks[int(m_CarNowType)].car, true);
    PlayWheels(looks[int(m_CarNowType)].wheels);
}

// Another play ends this one; it is for that one to go on.
Task<> RacingCarCtrl::Play(const char* once)
{
    co_await ThisAniPlayCtrl->PlayOneAni(once, false);
    PlayCarEffectAni();
}

Task<> RacingCarCtrl::PlayCarRightAni() { return Play("dj- zhegnque"); }

float RacingCarCtrl::PlayCarHitAni(bool isWet)
{
    ThisAniPlayCtrl->SkeletonAni()->timeScale = 1;
    Play("dj-zhaung");
    PlayWheels(isWet ? "dj-shuiwa" : "dj-nilu");
    return ThisAniPlayCtrl->GetAniTime("dj-zhaung");
}

// ---- Steering

// Mud lets it slide: to the right it is there sooner.
Task<> RacingCarCtrl::MoveTo(bool toRight)
{
    IsRight = toRight;
    const bool inMud = m_CarNowType == CarNowType::MuddyRoad;
    const Ptr<Node> car = &GetNode();
    Tween::KillAll(*car);
    MoveXTo(car, toRight ? lane : -lane, inMud && toRight ? 0.8s : 1s);
    ThisAniPlayCtrl->SkeletonAni()->timeScale = inMud ? 1.2f : 1;
    PlayWheels("dj-jiashu-zhuanwan");
    return Play(toRight ? "dj-youzhuan" : "dj-zuozhuan");
}

Task<> RacingCarCtrl::PlayCarTurnAni()
{
    PlayWheels("dj-jiashu-zhuanwan");
    Play(IsRight ? "dj-youzhuan" : "dj-zuozhuan");
    co_await Delay(1s); // as long as the road slides below it, whatever else it shows meanwhile
    SetNowType(CarNowType::NormalRoad);
}

}
