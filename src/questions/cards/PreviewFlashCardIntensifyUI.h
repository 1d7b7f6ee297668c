#pragma once
#include "questions/cards/FlashCardUI.h"

namespace QuillbayTemplate {

class StrengthenItemCtrl;

// The words and their pictures lie on the table, three pairs at a time: each is to be dragged onto the other.
class PreviewFlashCardIntensifyUI final : public FlashCardUI {
    HAS_FIELDS
public:
    List<Ptr<Node>> ItemHoleList; // where cards may lie: six or more
    float CheckSuccessDis = 60; // the two of a pair find each other from as far as this

    Task<> PlayStartAudio() override;

    // ---- For the cards

    Shared<TemplateResourcesData> ItemLook() const { return GameResData->CardItemSpine; }
    bool BeginDragItem(Ptr<StrengthenItemCtrl> item); // may it be taken? One at a time
    Task<> CheckResult(Ptr<StrengthenItemCtrl> item); // it was dropped

protected:
    void Build() override;
    Task<> ShowTheWay() override;

private:
    void InitItemUI();
    Ptr<StrengthenItemCtrl> PartnerOf(Ptr<StrengthenItemCtrl> item, float distance) const;
    void ChangeParts(Ptr<StrengthenItemCtrl> item);

    List<Ptr<StrengthenItemCtrl>> ShowItemList;
    Ptr<StrengthenItemCtrl> held;
    Map<Shared<DataGameQuestion>, int> DragNum; // how often the two of a pair were dropped
    int GuideTimes = 0;
};

}
