#include "questions/fun/aloud/MovingItem.h"

#include "engine/ui/Button.h"

namespace QuillbayTemplate {

FIELDS(MovingItem, QwItemBase)

void MovingItem::Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
    Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    QwItemBase::Init(std::move(resData), std::move(optionData), baseUI);
    if (&ThisBtn->GetNode() == &GetNode()) // else the button takes the press
        ThisBtn->click.RemoveAll();
}

}
