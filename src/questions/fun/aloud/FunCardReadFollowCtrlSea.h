#pragma once
#include "questions/fun/aloud/CatchWordUI.h"
#include "questions/fun/aloud/FunReadFollowFloatBalloonIMgr.h"
#include "questions/fun/aloud/MovingItem.h"

namespace QuillbayTemplate {

// Swims from one side to the other. All have the same figure; how it moves is the record's.
class FunReadFollowFishItem final : public MovingItem {
    HAS_FIELDS
public:
    std::string figure;
    float EndPoint = 0; // how far it swims

    using MovingItem::Init;
    void Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
        Ptr<QuillbayTemplate::BaseUI> baseUI) override;
    float PlayIdleLoop(float delay) override;
    Task<> BeShot() override;
};

// Fish come like balloons, each in a lane of its own.
class FunReadFollowFishMgr final : public FunReadFollowFloatBalloonIMgr {
    HAS_FIELDS
public:
    Ptr<Node> StartPoint, EndPoint; // of the lowest lane
    float ITEM_Y_GAP = 150; // from lane to lane

    void PlaceBalloons() override;
};

// Fish swim past, and are caught with a net. In a live class they are caught for all.
class FunCardReadFollowCtrlSea final : public CatchWordUI {
    HAS_FIELDS
public:
    Ptr<Node> roleRootTs; // who looks on

    void RegisterEventMessage() override;

protected:
    void Build() override;
    Task<> Catch(Thing fish) override;

private:
    void OnOtherClick();
};

// Bobs up and down.
class SeaYoyoFloat final : public Component {
    HAS_FIELDS
public:
    float heightMax = 0, durYoyo = 1; // how far, and in how many seconds

    void WhenCreated() override;
};

}
