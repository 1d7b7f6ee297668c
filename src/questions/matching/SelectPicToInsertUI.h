#pragma once
#include "lesson/QSimpleBaseUI.h"
#include "questions/matching/MatchCard.h"

namespace QuillbayTemplate {

class PairLogic;

// An option with a letter, or a place that takes one.
class InsertCard final : public MatchCard {
    HAS_FIELDS
public:
    Ptr<Node> UseMask; // over an option that has found its place
    Ptr<Text> ShowInsertOption; // the letter in a place

    Ptr<InsertCard> ConnectItem; // where it belongs, once it is there

    void SetConnectItem(Ptr<InsertCard> other);
};

// Each option belongs to one place below. A tap chooses an option, a tap on a place puts its letter there.
class SelectPicToInsertUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> OptionParent, OptionItem, SoltParent, SoltItem;

    List<Ptr<InsertCard>> OptionItemList, SlotItemList;

    PairLogic& Logic() const;
    void OnAnswerEnd() override;

protected:
    void Build() override;

private:
    void OnOption(Ptr<OptionCard> option);
    void OnSlot(Ptr<OptionCard> slot);

    Ptr<InsertCard> NowSelectOptionItem;
};

}
