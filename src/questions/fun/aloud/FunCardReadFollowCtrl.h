#pragma once
#include "questions/fun/aloud/CatchWordUI.h"
#include "questions/fun/aloud/MovingItem.h"

namespace QuillbayTemplate {

// Floats on the way that its record describes.
class FunReadFollowFloatBalloonItem final : public MovingItem {
    HAS_FIELDS
public:
    float PlayIdleLoop(float delay) override;
    Task<> BeShot() override;
};

// Balloons float past. The first of the characters is a slingshot.
class FunCardReadFollowCtrl final : public CatchWordUI {
    HAS_FIELDS
public:
    Task<> PlayStartAudio() override;
    void AppCallIn() override;

protected:
    void Build() override;
    Task<> Catch(Thing balloon) override;
    Task<> Miss(Thing balloon) override;

private:
    int misses = 0;
};

}
