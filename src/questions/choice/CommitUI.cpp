#include "questions/choice/CommitUI.h"

#include "data/DataSimple.h"
#include "engine/ui/Button.h"
#include "launch/QuillDebug.h"
#include "lesson/OptionCard.h"

namespace QuillbayTemplate {

FIELDS(CommitUI, ChoiceUI)
ALSO_NAMED(CommitUI, SoundToSoundUI, ClassInSoundToSoundUI, EvaSoundToSoundUI, TextToSoundUI, ClassInTextToSoundUI,
    EvaTextToSoundUI)

void CommitUI::Build()
{
    ChoiceUI::Build();
    SetCommitBtnState();
    CommitBtn->click.Set(Bind(this, &CommitUI::OnCommitBtn));
    if (SoundBtn) // what it says is only heard here
        SoundBtn->click.Set(Bind(this, &CommitUI::SetSoundBtEvent));
}

void CommitUI::SetCommitBtnState()
{
    CommitBtn->GetNode().SetShown(true);
    SetCommitBtn(false);
}

void CommitUI::OnTap(Ptr<OptionCard> card)
{
    const Ptr<OptionCard> before = curSelectItem;
    if (!CanChoose() || !Select(card))
        return;
    if (before)
        before->SetLook(CardLook::Plain);
    card->SetLook(CardLook::Chosen);
    CommitBtn->interactable = true;
    Say(card);
}

Task<> CommitUI::OnWrong(Ptr<OptionCard> card)
{
    IsCanCtrl = CommitBtn->interactable = false;
    card->SetLook(CardLook::Plain);
    co_await ChoiceUI::OnWrong(card);
    IsCanCtrl = true;
}

void CommitUI::SetSoundBtEvent()
{
    QuillDebug::Log("点击了喇叭--------");
    if (IsCanCtrl)
        ChoiceUI::SetSoundBtEvent();
}

}
