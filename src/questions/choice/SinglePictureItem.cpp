#include "questions/choice/SinglePictureItem.h"

#include "data/DataSimple.h"
#include "engine/ui/Image.h"
#include "questions/choice/ChoiceUI.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(SinglePictureItem, ChoiceItem, ShowPic)
FIELDS(EnSinglePictureItem, SinglePictureItem)

void SinglePictureItem::ShowOption()
{
    ShowPic->SetSprite(KiteResManager::Instance()->LoadCourseSprite(screen, OptionData->PicName, ShowPic));
}

void EnSinglePictureItem::SetFrame(bool isChosen) { Bg->GetNode().SetShown(isChosen); }

}
