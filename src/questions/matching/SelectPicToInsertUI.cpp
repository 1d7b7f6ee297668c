#include "questions/matching/SelectPicToInsertUI.h"

#include "launch/QuillDebug.h"
#include "questions/matching/PairLogic.h"
#include "questions/matching/Twins.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(InsertCard, MatchCard, UseMask, ShowInsertOption)
FIELDS(SelectPicToInsertUI, QSimpleBaseUI, OptionParent, OptionItem, SoltParent, SoltItem)
ALSO_NAMED(SelectPicToInsertUI, ClassinSelectPicToInsertUI, EvaSelectPicToInsertUI)

void InsertCard::SetConnectItem(Ptr<InsertCard> other)
{
    ConnectItem = other;
    if (UseMask)
        UseMask->SetShown(bool(other));
    if (ShowInsertOption)
        ShowInsertOption->SetText(other ? other->Option->GetText() : "");
    SetLook(other ? CardLook::Right : CardLook::Plain);
}

PairLogic& SelectPicToInsertUI::Logic() const { return *SimpleLogic.As<PairLogic>(); }
void SelectPicToInsertUI::OnAnswerEnd() { Logic().QuestionSuccess(); }

void SelectPicToInsertUI::Build()
{
    const Sides sides = Logic().Deal(randomSeed);
    const int count = int(sides.first.size());
    NowSelectOptionItem = nullptr;
    OptionItemList = Utils::AddChildrenInLayoutGroup<InsertCard>(OptionParent, OptionItem, count);
    SlotItemList = Utils::AddChildrenInLayoutGroup<InsertCard>(SoltParent, SoltItem, count);
    for (int i = 0; i < count; ++i) {
        const Ptr<InsertCard> option = OptionItemList[i], slot = SlotItemList[i];
        option->Init(sides.first[i], i);
        option->ShowWithWords();
        slot->Init(sides.second[i], i);
        slot->ShowAsAnswer();
        for (const Ptr<InsertCard>& card : { option, slot })
            card->SetConnectItem(nullptr);
        option->tapped.Add(Bind(this, &SelectPicToInsertUI::OnOption));
        slot->tapped.Add(Bind(this, &SelectPicToInsertUI::OnSlot));
    }
}

void SelectPicToInsertUI::OnOption(Ptr<OptionCard> tapped)
{
    const Ptr<InsertCard> option = tapped.As<InsertCard>();
    if (!IsCanCtrl || option->ConnectItem)
        return;
    if (NowSelectOptionItem)
        NowSelectOptionItem->SetLook(CardLook::Plain);
    NowSelectOptionItem = option;
    option->SetLook(CardLook::Chosen);
}

void SelectPicToInsertUI::OnSlot(Ptr<OptionCard> tapped)
{
    const Ptr<InsertCard> slot = tapped.As<InsertCard>();
    if (!IsCanCtrl || !NowSelectOptionItem)
        return;
    if (slot->ConnectItem)
        return QuillDebug::Log("已经填的不能再填");
    const Ptr<InsertCard> option = std::exchange(NowSelectOptionItem, nullptr);
    ChangeParts(Logic(), option, slot);
    if (!Logic().CheckLinesResult(option->OptionData, slot->OptionData)) {
        PlayErrorSound();
        option->SetLook(CardLook::Plain);
        option->PlayShake();
        return;
    }
    option->SetConnectItem(slot);
    slot->SetConnectItem(option);
    Logic().HasAllPairs() ? Finish() : PlaySuccessSound();
}

}
