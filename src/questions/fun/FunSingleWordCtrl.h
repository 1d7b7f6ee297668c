#pragma once
#include "questions/fun/FunChoiceUI.h"

namespace QuillbayTemplate {

class OptionCard;
class SingleWordGuideCtrl;

// A character walks in, and words appear around it. It gets the right one.
class FunSingleWordCtrl final : public FunChoiceUI {
    HAS_FIELDS
public:
    Ptr<Node> TreeItemBase, PointItem; // holds the places of words; the original of one
    Ptr<Node> StartPoint, EndPoint; // of the walk
    Ptr<SingleWordGuideCtrl> GuideImage;

protected:
    void Build() override;
    void BuildScene() override;
    Task<> PlayEntrance() override;
    FunChoiceUI::Item Answer() const override;
    Task<> PlayRight(FunChoiceUI::Item item) override;
    Task<> PlayWrong(FunChoiceUI::Item item) override;
    Task<> PlayExit() override;

private:
    void InitOptionList();
    void OnCard(Ptr<OptionCard> card);
    Task<> PlayWalk();
    Node& SoundPlace() const;

    List<Ptr<Node>> PointList;
    List<Ptr<OptionCard>> ItemCtrlList;
};

}
