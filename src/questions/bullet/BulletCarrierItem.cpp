#include "questions/bullet/BulletCarrierItem.h"

#include "engine/motion/Tween.h"
#include "questions/games/WordIconItem.h"

namespace QuillbayTemplate {

FIELDS(BulletCarrierItem, GameFigure, WordIcon)

void BulletCarrierItem::Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    GameFigure::Init(std::move(resData), baseUI);
    Stand();
    if (WordIcon)
        GameFigure::Carry(&WordIcon->GetNode(), Seen::Always);
    PlayIdleAni();
}

// A figure stands where its record says, from the middle of the screen; else where the template has it.
void BulletCarrierItem::Stand()
{
    if (ResData->Position.empty())
        GetNode().SetLocalPosition({});
    else
        GetNode().SetRootPosition(ResData->GetPos());
}

void BulletCarrierItem::SetItemUi(Shared<OptionData> data, bool isIcon)
{
    curData = std::move(data);
    Tween::KillAll(GetNode());
    Stand();
    GetNode().SetShown(true);
    WordIcon->SetImgAndText(BaseUI, *curData, isIcon);
    PlayIdleAni();
}

Task<> BulletCarrierItem::PlayRightAni()
{
    co_await GameFigure::PlayRightAni();
    PlayIdleAni();
}

Task<> BulletCarrierItem::PlayErrorAni()
{
    co_await GameFigure::PlayErrorAni();
    PlayIdleAni();
}

}
