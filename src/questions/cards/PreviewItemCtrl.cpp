/*
 * Fills one place on the table with a card that hands its tap to the parent, or makes the place
 * invisible and unresponsive when its card is gone.
 */
#include "questions/cards/PreviewItemCtrl.h"

#include "engine/ui/Button.h"
#include "questions/cards/CardFace.h"
#include "questions/cards/PreviewFlashCardUI.h"

namespace QuillbayTemplate {

FIELDS(PreviewItemCtrl, GameFigure, ThisBtn, Face, CanvasGroup)

void PreviewItemCtrl::Init(
    Shared<DataGameQuestion> data, Shared<TemplateResourcesData> resData, Ptr<PreviewFlashCardUI> parentUi)
{
    Data = std::move(data);
    GameFigure::Init(std::move(resData), parentUi);
    CanvasGroup->alpha = Data ? 1 : 0;
    CanvasGroup->interactable = bool(Data);
    // Old handlers go first, so that setting up an item again doesn't make one tap count twice.
    ThisBtn->click.RemoveAll();
    if (!Data)
        return;
    ThisBtn->click.Add(On(this, [this, parentUi] { parentUi->HitFunItem(this); }));
    Face->Init(*Data, parentUi);
    Face->Show(true);
    Carry(&Face->GetNode(), Seen::BySlot);
    PlayMoveInAni();
}

}
