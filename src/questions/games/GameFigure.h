#pragma once
#include "engine/motion/Figure.h"
#include "engine/ui/AlphaGroup.h"
#include "screens/animation/FunGuideBase.h"

namespace QuillbayTemplate {

// A figure of a game: a card, a barrel, a runner. The game's settings describe it; where they don't, it stays the one
// of the template, whose animations are called after their moments: start, idle, right, error, end, over.
class GameFigure : public FunGuideBase {
    HAS_FIELDS
public:
    // How far the bone or the slot "GD" lets be seen what the figure carries there.
    enum class Seen { Always, ByBone, BySlot };

    void Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI) override;
    using FunGuideBase::PlayAniList;
    Task<> PlayAniList(SpineAniList animations) override; // ends as cancelled when another play comes
    using FunGuideBase::Carry;
    void Carry(Ptr<Node> load, Seen how);
    void AfterFrame() override;

protected:
    virtual Shared<TemplateResourcesData> DescribeOwn() const; // the template's own figure

private:
    void TakeOwn();

    Ptr<FigureData> own;
    Ptr<AlphaGroup> rider;
    Seen seen = Seen::Always;
};

}
