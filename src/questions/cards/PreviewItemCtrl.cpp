#include "questions/cards/PreviewItemCtrl.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "questions/cards/PreviewFlashCardUI.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(PreviewItemCtrl, GameFigure, ThisBtn, Icon, CanvasGroup)

void PreviewItemCtrl::Init(
    Shared<DataGameQuestion> data, Shared<TemplateResourcesData> resData, Ptr<PreviewFlashCardUI> parentUi)
{
    Data = std::move(data);
    GameFigure::Init(std::move(resData), parentUi);
    CanvasGroup->alpha = Data ? 1 : 0;
    CanvasGroup->interactable = bool(Data);
    ThisBtn->click.RemoveAll();
    if (!Data)
        return;
    ThisBtn->click.Add(On(this, [this, parentUi] { parentUi->HitFunItem(this); }));
    const Shared<OptionData> answer = Data->GetAnswer();
    if (Icon && answer && !answer->PicName.empty())
        Icon->SetSprite(KiteResManager::Instance()->LoadSprite(parentUi, answer->PicName, Icon));
    if (Icon)
        Carry(&Icon->GetNode(), Seen::BySlot);
    PlayMoveInAni();
}

}
