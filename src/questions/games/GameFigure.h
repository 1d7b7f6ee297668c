#pragma once
#include "engine/ui/AlphaGroup.h"
#include "screens/animation/FunGuideBase.h"

namespace QuillbayTemplate {

// A figure as the settings of a game describe it: a card, a barrel, a runner. It plays their animations, and what is
// put on its bone "GD" rides along. Without a description it stands still and counts every animation as played.
class GameFigure : public FunGuideBase {
    HAS_FIELDS
public:
    // How far the bone or the slot "GD" lets the rider be seen.
    enum class Seen { Always, ByBone, BySlot };

    void Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI) override;
    void Carry(Ptr<Node> rider, Seen seen = Seen::Always);
    void AfterFrame() override;

private:
    Ptr<AlphaGroup> rider;
    Seen seen = Seen::Always;
};

}
