#pragma once
#include "engine/core/Enum.h"
#include "screens/animation/SpineAniPlayCtrl.h"

namespace engine {
class Button;
}

namespace QuillbayTemplate {

NAMED_ENUM(CarNowType, NormalRoad, MuddyRoad, PuddleRoad, TurnRoad) // what is under its wheels

// The car, seen from behind: it changes between two lanes, and shows what the road does to it.
class RacingCarCtrl final : public Component {
    HAS_FIELDS
public:
    Ptr<SpineAniPlayCtrl> ThisAniPlayCtrl; // the car
    List<Ptr<SpineAniPlayCtrl>> WheelEffectList; // what flies up behind the car
    Ptr<Button> ThisBtn;

    bool IsRight = false; // on that lane, or on the way there
    CarNowType NowType() const { return m_CarNowType; }

    void Init(); // on the left lane, waiting
    void Start();
    void SetNowType(CarNowType type);
    Task<> MoveTo(bool toRight);
    Task<> PlayCarTurnAni(); // at a fork
    Task<> PlayCarRightAni(); // it is glad; then it drives on
    float PlayCarHitAni(bool isWet); // how long that takes, in seconds
    void PlayCarEffectAni(); // what it always does on this road

private:
    Task<> Play(const char* once); // and then what it always does
    void PlayWheels(const char* name);

    CarNowType m_CarNowType {};
    bool IsInitMove = false; // the race has begun
};

}
