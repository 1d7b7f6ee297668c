#include "questions/fun/EnterPressUI.h"

#include "launch/QuillDebug.h"
#include "questions/fun/FunScene.h"
#include "screens/animation/SpineAniPlayCtrl.h"

namespace QuillbayTemplate {

FIELDS(EnterPressItemCtrl, EnterItemCtrl)
FIELDS(EnterPressUI, EnterUI)

// ---- A thing

void EnterPressItemCtrl::Reset()
{
    IsPlayOver = StartPlayRightAni = goesOn = false;
    fingers = 0;
    if (IsUseSpine)
        SpineAniPlayCtrl->SkeletonAni()->happened.Set(Bind(this, &EnterPressItemCtrl::OnHappened));
}

void EnterPressItemCtrl::OnHappened(std::string what)
{
    if (what != "goesOn")
        return;
    goesOn = true;
    SpineAniPlayCtrl->SkeletonAni()->timeScale = 1;
}

void EnterPressItemCtrl::Hold(int more)
{
    if (fingers + more < 0) // it was pressed for the question before
        return;
    fingers += more;
    QuillDebug::Log(more > 0 ? "按下" : "抬起");
    const Ptr<EnterPressUI> screen = BaseUI.As<EnterPressUI>();
    if (fingers && !std::exchange(StartPlayRightAni, true))
        screen->Run(this);
    if (IsUseSpine)
        SpineAniPlayCtrl->SkeletonAni()->timeScale = fingers > 0 || goesOn;
    screen->ShowAnswerAni(more > 0);
}

// ---- The screen

void EnterPressUI::Build()
{
    EnterUI::Build();
    for (const Ptr<QwItemBase>& item : Scene()->ItemList)
        item->GetNode().SetLocalPosition(item->ResData->GetPos());
}

Task<> EnterPressUI::Run(Ptr<EnterPressItemCtrl> item)
{
    co_await item->PlayRightAni();
    item->IsPlayOver = true;
    CheckEnd();
}

}
