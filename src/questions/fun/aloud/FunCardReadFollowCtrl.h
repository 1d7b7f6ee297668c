#pragma once
#include "questions/fun/aloud/CatchWordUI.h"
#include "questions/fun/aloud/MovingItem.h"

namespace QuillbayTemplate {

// Floats on the way that its record describes.
class FunReadFollowFloatBalloonItem final : public MovingItem {
    HAS_FIELDS
public:
    using MovingItem::Init;
    void Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
        Ptr<QuillbayTemplate::BaseUI> baseUI) override;
    float PlayIdleLoop(float delay) override;
    Task<> BeShot() override;
};

// Balloons float past. The first of the characters is a slingshot.
class FunCardReadFollowCtrl final : public CatchWordUI {
    HAS_FIELDS
public:
    Task<> PlayStartAudio() override;

protected:
    void Build() override;
    int CountItems() override;
    List<Thing> PlaceItems(const List<Shared<OptionData>>& options) override;
    Task<> Catch(Thing balloon) override;
    Task<> Miss(Thing balloon) override;

private:
    bool isShooting = false; // at a wrong one
};

}
