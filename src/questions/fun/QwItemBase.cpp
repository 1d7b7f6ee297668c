#include "questions/fun/QwItemBase.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

FIELDS(QwItemBase, FunGuideBase, ShowMsg, bone)

void QwItemBase::Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
    Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    Init(std::move(resData), baseUI);
    OptionData = std::move(optionData);
    if (ShowMsg) {
        ShowMsg->SetText(OptionData ? OptionData->Option : "");
        Carry(ShowMsg, bone);
    }
    ThisBtn = MainBody->GetOrAdd<Button>();
    ThisBtn->click.Set(Bind(this, &QwItemBase::OnTap));
    tapped.RemoveAll();
}

}
