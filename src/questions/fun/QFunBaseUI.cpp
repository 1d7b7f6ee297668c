#include "questions/fun/QFunBaseUI.h"

#include "data/FunData.h"
#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "questions/fun/FunLogicBase.h"
#include "resources/KiteResManager.h"
#include "screens/stack/ItemBase.h"

namespace QuillbayTemplate {

FIELDS(QFunBaseUI, SeriesUI)
ALSO_NAMED(QFunBaseUI, FunSingleSelectUI, FunSingleAutoSelectUI, FunReadFollowUI, FunWriteFollowUI, FunLeadingEduUI,
    FunDrawUI, FunSingUI, FunTurnTableContainer)

Shared<FunDataContainer> QFunBaseUI::FunConstant() const { return DataBase.As<FunDataContainer>(); }

std::string QFunBaseUI::GetBgName()
{
    const std::string name = SeriesUI::GetBgName();
    return name.empty() ? UIName::NewHomeWorkBg : name; // nothing is played in the dark
}

void QFunBaseUI::SetBg(const FunLogicBase& logic)
{
    const Ptr<ItemBase> item = ImageBg ? ImageBg->GetNode().Get<ItemBase>() : nullptr;
    if (const FunLogicBase::Resource look = item ? logic.GetResDataByUid(item->UId) : nullptr)
        ImageBg->SetSprite(LoadBackground(look->ResourcePath));
}

Ptr<Node> QFunBaseUI::LoadPage(const std::string& name) { return KiteResManager::Instance()->LoadFunUiPrefab(name); }

Ptr<Sprite> QFunBaseUI::LoadBackground(const std::string& name)
{
    return KiteResManager::Instance()->LoadBgImage(this, name, ImageBg);
}

}
