#include "screens/animation/FunGuideBase.h"
#include "screens/animation/AniAndPath.h"

namespace QuillbayTemplate {

FIELDS(FunGuideBase, ItemBase, MainBody, CtrlPoint)

void FunGuideBase::Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    ResData = std::move(resData);
    BaseUI = baseUI;
    SpineAniPlayCtrl = Utils::CreateResObj(baseUI, MainBody, *ResData);
    IsUseSpine = bool(SpineAniPlayCtrl);
    PlayKey = "0";
}

Task<> FunGuideBase::PlayAniList(SpineAniList aniDatas)
{
    if (!IsUseSpine)
        co_return;
    const auto isOver = std::make_shared<bool>(false);
    Utils::PlayAniAndPath(
        SpineAniPlayCtrl, &GetNode(), std::move(aniDatas), 0, On(this, [isOver] { *isOver = true; }), Vec3(), BaseUI);
    co_await engine::Until([isOver] { return *isOver; }, BaseUI->Ct());
}

Task<> FunGuideBase::PlayStartAni()
{
    if (!IsUseSpine)
        co_return;
    co_await PlayAniList(ResData->GetStartAniListByKey(PlayKey));
    playStartAniCall(this);
}

}
