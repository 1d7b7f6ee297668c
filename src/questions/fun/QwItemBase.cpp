#include "questions/fun/QwItemBase.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(QwItemBase, FunGuideBase, ShowMsg, bone, CorrectImage)
ALSO_NAMED(QwItemBase, SingleBridgeItemCtrl)

void QwItemBase::Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
    Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    Init(std::move(resData), baseUI);
    OptionData = std::move(optionData);
    if (ShowMsg) {
        ShowMsg->SetText(OptionData ? OptionData->Option : "");
        Carry(ShowMsg, bone);
    }
    if (CorrectImage)
        CorrectImage->SetShown(false);
    ThisBtn = MainBody->GetOrAdd<Button>();
    ThisBtn->click.Set(Bind(this, &QwItemBase::OnTap));
    tapped.RemoveAll();
}

std::string QwItemBase::Face() const
{
    if (const std::string words = ShowMsg ? ShowMsg->GetText() : ""; !words.empty())
        return words;
    std::string look = ResData->ResourcePath;
    for (const Shared<SpineAniData>& animation : ResData->GetIdleAniListByKey("0"))
        look += "|" + animation->AniName; // one figure may have several looks
    return look;
}

void QwItemBase::SetSelect()
{
    if (CorrectImage)
        PopIn(*CorrectImage);
}

}
