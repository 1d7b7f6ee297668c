#include "questions/fun/SingleWordGophersPanel.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"
#include "lesson/SimpleBaseLogic.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(HammerCtrl, FunGuideBase, Right, Error)
FIELDS(SingleWordGophersPanel, FunChoiceUI)
ALSO_NAMED(QwItemBase, SingleGophersItemCtrl)

// ---- The hammer

Task<> HammerCtrl::PlayHammerHit(Ptr<Node> target, bool isHintSuccess)
{
    GetNode().SetRootPosition(target->RootPosition());
    MainBody->SetParent(isHintSuccess ? Right.Get() : Error.Get());
    MainBody->ResetPlace();
    GetNode().SetShown(true);
    if (IsUseSpine)
        co_await PlayRightAni();
    else
        co_await BaseUI->Delay(0.4s);
    GetNode().SetShown(false);
}

// ---- The gophers

void SingleWordGophersPanel::BuildScene()
{
    FunChoiceUI::BuildScene();
    if (const Ptr<FunGuideBase> hammer = Scene()->Guide(0))
        hammer->GetNode().SetShown(false);
}

void SingleWordGophersPanel::Build()
{
    FunChoiceUI::Build();
    const size_t count = SimpleData->OptionDataList.size();
    if (count != FunLogic()->GetCarrierDataList().size())
        QuillDebug::LogWarning("答案 和承载物数量不一致  可能会出问题 ");
    Random random(randomSeed);
    ShowOptions(Utils::GetRandomPos(FunLogic()->GetPointDataList(), int(count), random));
    for (const Ptr<QwItemBase>& gopher : Scene()->ItemList)
        gopher->GetNode().SetScale(0);
}

Task<> SingleWordGophersPanel::PlayEntrance()
{
    if (IsFirst())
        Scene()->PlayOtherStartAni();
    StartLimitedTime();
    std::vector<Task<>> all;
    for (const Ptr<QwItemBase>& gopher : Scene()->ItemList)
        all.push_back(ComeUp(gopher));
    co_await All(std::move(all));
}

Task<> SingleWordGophersPanel::ComeUp(Ptr<QwItemBase> gopher)
{
    co_await Delay(Seconds(3 * RandomFraction()));
    if (ThisQIsOver)
        co_return;
    gopher->GetNode().SetScale(1);
    co_await gopher->PlayMoveInAni();
}

// ---- The time

Task<> SingleWordGophersPanel::StartLimitedTime()
{
    const float limit = EventData().LimitedTime;
    if (limit <= 0)
        co_return;
    QuillDebug::LogWarning("开始计时   ");
    co_await Delay(Seconds(limit));
    if (ThisQIsOver)
        co_return;
    QuillDebug::LogWarning("时间到了自动关闭   ");
    co_await Until([this] { return IsCanCtrl || ThisQIsOver; });
    if (ThisQIsOver)
        co_return;
    End();
    SimpleLogic->ReportData();
    co_await SeeOut(PlayExit(), Ct());
    QuestionSuccess();
}

// ---- Answers

void SingleWordGophersPanel::Hit(Item item, bool isRight)
{
    if (const Ptr<FunGuideBase> hammer = Scene()->Guide(0))
        hammer.As<HammerCtrl>()->PlayHammerHit(&item->GetNode(), isRight);
}

Task<> SingleWordGophersPanel::PlayRight(Item item)
{
    if (EventData().LimitedTime > 0)
        QuillDebug::LogWarning("清理计时器   ");
    Hit(item, true);
    Tween::KillAll(item->GetNode());
    item.As<QwItemBase>()->SetSelect();
    co_await item.As<QwItemBase>()->PlayRightAni();
}

Task<> SingleWordGophersPanel::PlayWrong(Item item)
{
    const Ptr<QwItemBase> gopher = item.As<QwItemBase>();
    Hit(item, false);
    return gopher->React(gopher->ResData->GetErrorAniListByKey(gopher->PlayKey));
}

static Task<> GoDown(Ptr<QwItemBase> gopher)
{
    Tween::KillAll(gopher->GetNode());
    co_await gopher->PlayEndAni();
    gopher->GetNode().SetScale(0);
}

Task<> SingleWordGophersPanel::PlayExit()
{
    std::vector<Task<>> all;
    for (const Ptr<QwItemBase>& gopher : Scene()->ItemList)
        all.push_back(GoDown(gopher));
    co_await All(std::move(all));
}

}
