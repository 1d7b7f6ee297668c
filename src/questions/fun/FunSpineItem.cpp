#include "questions/fun/FunSpineItem.h"

#include "engine/ui/Button.h"
#include "launch/QuillDebug.h"
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

FIELDS(FunSpineItem, FunGuideBase)
ALSO_NAMED(FunSpineItem, SingGuideCtrl)

void FunSpineItem::Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    catchesTaps = true;
    FunGuideBase::Init(std::move(resData), baseUI);
    Clicked = !IsUseSpine || !CanBeSeen();
    tapped.RemoveAll();
    played.RemoveAll();
    const Ptr<Button> button = MainBody->GetOrAdd<Button>();
    button->click.RemoveAll();
    if (IsUseSpine)
        button->click.Add(Bind(this, &FunSpineItem::OnClickCall));
    Rest();
}

void FunSpineItem::Rest()
{
    IsPlayOver = true;
    PlayIdleAni();
}

Task<> FunSpineItem::OnClickCall()
{
    if (!IsPlayOver) {
        QuillDebug::LogError("动画正在播放，点击不生效");
        co_return;
    }
    IsPlayOver = false;
    Clicked = true;
    tapped();
    co_await SeeOut(PlayRightAni(), BaseUI->Ct());
    Rest();
    played();
}

}
