#include "questions/choice/CommitUI.h"

#include "data/DataSimple.h"
#include "engine/ui/Button.h"
#include "launch/QuillDebug.h"
#include "lesson/OptionCard.h"
#include "screens/elements/SoundSign.h"

namespace QuillbayTemplate {

FIELDS(CommitUI, ChoiceUI, CommitBtn)

void CommitUI::Build()
{
    ChoiceUI::Build();
    Choose(nullptr);
    CommitBtn->click.RemoveAll();
    CommitBtn->click.Add(Bind(this, &CommitUI::OnCommitBtn));
}

void CommitUI::Choose(Ptr<OptionCard> card)
{
    if (curSelectItem)
        curSelectItem->SetLook(CardLook::Plain);
    curSelectItem = card;
    if (card)
        card->SetLook(CardLook::Chosen);
    CommitBtn->interactable = bool(card);
}

void CommitUI::OnTap(Ptr<OptionCard> card)
{
    if (!CanChoose())
        return;
    if (card == curSelectItem)
        return QuillDebug::Log("选择了相同的");
    Choose(card);
    if (card->Sound)
        Say(card);
}

Task<> CommitUI::Say(Ptr<OptionCard> card)
{
    StopSoundPlay();
    card->Sound->ShowPlaying(true);
    co_await QuestionBaseUI::PlayAudio(card->OptionData->AudioName);
    card->Sound->ShowPlaying(false);
}

void CommitUI::OnCommitBtn()
{
    QuillDebug::Log("点击了提交--------");
    if (CanChoose() && curSelectItem)
        Judge(curSelectItem);
}

Task<> CommitUI::OnWrong(Ptr<OptionCard>)
{
    IsCanCtrl = false;
    Choose(nullptr);
    co_await PlayErrorSound();
    IsCanCtrl = true;
    QuillDebug::Log("播放完错误音效");
}

}
