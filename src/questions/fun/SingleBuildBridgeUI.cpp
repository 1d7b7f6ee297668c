#include "questions/fun/SingleBuildBridgeUI.h"

#include "engine/core/Log.h"
#include "lesson/SimpleBaseLogic.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "questions/fun/SingleWordGuideCtrl.h"

namespace QuillbayTemplate {

FIELDS(SingleBuildBridgeUI, QFunSecondBaseUI)

Ptr<SingleWordGuideCtrl> SingleBuildBridgeUI::NowGuideCtrl() const
{
    return Scene()->Guide(0).As<SingleWordGuideCtrl>();
}

void SingleBuildBridgeUI::Build()
{
    const List<Shared<OptionData>>& options = SimpleData->OptionDataList;
    Scene()->ShowItems(this, *FunLogic(), options, options.size());
    for (const Item& item : Scene()->ItemList) {
        item->GetNode().SetShown(false);
        item->tapped.Add(Bind(this, &SingleBuildBridgeUI::DoClick));
    }
    InitData();
}

Task<> SingleBuildBridgeUI::InitData()
{
    if (FunLogic()->GetQuestionType() == QuillbayConstant::FunNowType::Start) {
        Scene()->Build(this, *FunLogic());
        ShowBridgeRock(true);
        if (const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl())
            co_await guide->PlayMoveIn();
    }
    for (const Item& item : Scene()->ItemList) {
        item->GetNode().SetShown(true);
        item->PlayMoveInAni();
    }
}

Task<> SingleBuildBridgeUI::PlayStartAudio()
{
    if (!Answer()) {
        Log::Error("the answer cannot be shown: the question counts as done");
        QuestionSuccess();
        co_return;
    }
    if (FunLogic()->GetQuestionType() == QuillbayConstant::FunNowType::Start)
        co_await PlayUISound(EventData().StartTsAudio);
    Touched();
    co_await QFunSecondBaseUI::PlayStartAudio();
}

SingleBuildBridgeUI::Item SingleBuildBridgeUI::Answer() const
{
    for (const Item& item : Scene()->ItemList) {
        if (item->OptionData->IsAnswer && item->CanBeSeen())
            return item;
    }
    return nullptr;
}

// ---- Answers

void SingleBuildBridgeUI::DoClick(Item item)
{
    Touched();
    if (IsCanCtrl && !ThisQIsOver)
        CheckResult(item);
}

Task<> SingleBuildBridgeUI::CheckResult(Item item)
{
    StopSoundPlay();
    if (SimpleLogic->CheckResult(item->OptionData)) {
        co_await GoOn(item, true);
    } else {
        if (const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl())
            guide->PlayErrorAni();
        co_await item->PlayErrorAni();
    }
}

// Who does nothing sees the answer, and how it goes on, but earns nothing.
void SingleBuildBridgeUI::EveryFrame()
{
    if (IsCanCtrl && !ThisQIsOver && IsLeftAlone())
        GoOn(Answer(), false);
}

Task<> SingleBuildBridgeUI::GoOn(Item right, bool isEarned)
{
    ThisQIsOver = true;
    co_await right->PlayRightAni();
    co_await PlayGuideAni();
    if (isEarned)
        co_await OpenStarUi();
    const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl();
    if (guide && FunLogic()->GetQuestionType() == QuillbayConstant::FunNowType::End)
        co_await guide->PlayEndAni();
    QuestionSuccess();
}

// ---- The bridge

void SingleBuildBridgeUI::ShowBridgeRock(bool closeall)
{
    const int now = FunLogic()->Series()->NowIndex;
    for (int i = 0; const Ptr<FunGuideBase> stone = Scene()->Guide(i + 1); ++i) {
        const bool isLaid = !closeall && i <= now;
        stone->GetNode().SetShown(isLaid);
        if (isLaid)
            i == now ? stone->PlayRightAni() : stone->PlayIdleAni();
    }
}

// That of this question; the last one serves all others.
static SpineAniList StepOf(const SpineAniList& list, int question)
{
    return OneOf(list, std::min(question, int(list.size()) - 1));
}

Task<> SingleBuildBridgeUI::PlayGuideAni()
{
    const int now = FunLogic()->Series()->NowIndex;
    ShowBridgeRock(false);
    const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl();
    if (!guide)
        co_return;
    co_await guide->PlayAniList(StepOf(guide->ResData->GetRightAniListByKey("0"), now));
    co_await guide->PlayAniList(StepOf(guide->ResData->GetIdleAniListByKey("0"), now));
}

}
