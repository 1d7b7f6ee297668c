/*
 * Shows one option of a choice question and passes a tap on to its ChoiceUI, which does the
 * checking. SetSelect and PlayShake only change the look.
 */
#include "questions/choice/ChoiceItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "lesson/Motions.h"
#include "questions/choice/ChoiceUI.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(ChoiceItem, Component, ParentPanel, Bg, CorrectImage, ThisBtn)

void ChoiceItem::Init(Shared<QuillbayTemplate::OptionData> optionData, Ptr<ChoiceUI> choice)
{
    OptionData = std::move(optionData);
    screen = choice;
    ShowOption();
    CorrectImage->GetNode().SetShown(false);
    SetFrame(false);
    // Init may run again on the same item, and a handler left over would have one tap checked
    // twice.
    ThisBtn->click.RemoveAll();
    ThisBtn->click.Add(Bind(this, &ChoiceItem::OnTap));
}

void ChoiceItem::OnTap() { screen->CheckResult(this); }

void ChoiceItem::SetSelect()
{
    PopIn(CorrectImage->GetNode());
    SetFrame(true);
}

void ChoiceItem::SetFrame(bool isChosen)
{
    const char* name = isChosen ? ResourcesConstants::SelectedImageBg : ResourcesConstants::NormalImageGrayBg;
    // The sprite is loaded on behalf of screen, so Init has to set that before its first SetFrame.
    Bg->SetSprite(KiteResManager::Instance()->LoadCommonSprite(screen, name, Bg));
}

void ChoiceItem::PlayShake() { Shake(ParentPanel); }

}
