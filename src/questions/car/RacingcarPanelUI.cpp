#include "questions/car/RacingcarPanelUI.h"

#include "data/GameDataContainer.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/TouchBox.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "lesson/OptionCard.h"
#include "questions/car/MidBgCtrl.h"
#include "questions/car/RacingCarCtrl.h"
#include "questions/car/Runner_SceneManager1.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/GameResLoadPanel.h"
#include "questions/games/RaceQuestionUI.h"
#include "reporting/DotReport.h"
#include "screens/SoundManager.h"
#include "screens/animation/HandGuideMgr.h"

namespace QuillbayTemplate {

FIELDS(RacingcarPanelUI, GameSecondBaseUI, RacingCarSingleUI, runnerSceneManager1, RacingCarCtrl, MidBgCtrl,
    GameResLoadPanel, ShowStarPanel, ShowProgressPanel, ShowStarNum, ShowProgressMsg, GuideHand, Steering, MoveLeftBtn,
    MoveRightBtn, InitCarSpeed)

void RacingcarPanelUI::Build()
{
    if (!GameLogic->FindQuestion())
        throw std::runtime_error("there are no questions on the way");
    GameResData = Settings<RacingCarData>()->GameRacingcarData;
    answer = Answer::Wanted;
    hasStarted = IsPassGuide = ShowEndRoad = GameIsOver = false;
    StarNum = bumps = 0;
    StopGuide();
    RacingCarSingleUI->GetNode().SetShown(false);
    RacingCarSingleUI->pictures = { .plain = GameResData->AnswerItemBgNormal,
        .right = GameResData->AnswerItemBgRight,
        .wrong = GameResData->AnswerItemBgError };
    runnerSceneManager1->Init(GameResData);
    MidBgCtrl->Init(this, runnerSceneManager1->NowScenery());
    RacingCarCtrl->Init();
    RacingCarCtrl->ThisBtn->click.Set(Bind(this, &RacingcarPanelUI::ClickRole));
    MoveLeftBtn->click.Set(On(this, [this] { ChangeLane(false); }));
    MoveRightBtn->click.Set(On(this, [this] { ChangeLane(true); }));
    RacingCarCtrl->Get<TouchBox>()->touched.Set(Bind(this, &RacingcarPanelUI::OnTouch));
    ShowStarNum->SetText("0");
    ShowProgress();
    GameResLoadPanel->InitUIData(this, { .BgName = GameResData->LoadingBgName, .BgAudio = GameResData->LoadingAudio });
}

void RacingcarPanelUI::ShowProgress()
{
    ShowProgressMsg->SetText(Format("{0}/{1}", GameLogic->Series()->NowIndex, DataGameBase->GetQNum()));
}

// ---- The start

Task<> RacingcarPanelUI::PlayStartAudio()
{
    co_await Load(GameResLoadPanel);
    PlayMusic(GameResData->BgAudio);
    IsCanCtrl = true;
    co_await PlayUISound(GameResData->MoxiHelloAudio);
    if (!hasStarted)
        co_await Guide(&RacingCarCtrl->ThisBtn->GetNode(), GameResData->StartGuideAudio, 3s);
}

Task<> RacingcarPanelUI::ClickRole()
{
    if (!IsCanCtrl || std::exchange(hasStarted, true))
        co_return;
    StopGuide();
    RacingCarCtrl->Start();
    co_await runnerSceneManager1->SpeedUp(InitCarSpeed, Ct());
    if (!IsPassGuide)
        co_await Guide(
            (RacingCarCtrl->IsRight ? MoveLeftBtn : MoveRightBtn)->GetNode().Child(0), GameResData->GuideAudio, 15s);
}

Task<> RacingcarPanelUI::Guide(Ptr<Node> place, std::string voice, Seconds pause)
{
    const CancelToken now = guiding.Renew(Ct());
    GuideHand->SetHandActive(true);
    GuideHand->SetHandPos(place->FromLocal(place->LocalRect().Centre()).XY() / Node::unitsInWorldUnit);
    for (;;) {
        co_await PlayAudio(voice);
        co_await engine::Delay(pause, now);
    }
}

void RacingcarPanelUI::StopGuide()
{
    if (!guiding.IsCancelled())
        StopSoundPlay();
    guiding.Cancel();
    GuideHand->SetHandActive(false);
}

// ---- Steering

bool RacingcarPanelUI::CheckCanMoveCar() const
{
    return hasStarted && !bumps && !GameIsOver && answer != Answer::Given
        && RacingCarCtrl->NowType() != CarNowType::TurnRoad;
}

void RacingcarPanelUI::EveryFrame() { Steering->SetShown(CheckCanMoveCar()); }

void RacingcarPanelUI::ChangeLane(bool toRight)
{
    if (!CheckCanMoveCar())
        return;
    SoundManager::Instance().PlayUISoundAlone(GameResData->CarTurnAudio);
    RacingCarCtrl->MoveTo(toRight);
    if (std::exchange(IsPassGuide, true))
        return;
    StopGuide();
    runnerSceneManager1->GoOn();
}

static Ptr<Button> ButtonAt(Vec2 pixel)
{
    const Ptr<Node> under = Pointer::Under(pixel);
    return under ? under->GetAbove<Button>() : nullptr;
}

// A swipe may begin anywhere but on what is to be tapped: there, the finger has slipped.
float RacingcarPanelUI::Slip(Vec2 from) const
{
    const Ptr<Button> button = ButtonAt(from);
    const bool taps = button && !(hasStarted && button == RacingCarCtrl->ThisBtn);
    return taps ? 100 : 40;
}

void RacingcarPanelUI::OnEndDrag(const PointerEvent& event)
{
    if (event.isWheel)
        return;
    if (!hasStarted && ButtonAt(event.pressed) == RacingCarCtrl->ThisBtn) {
        ClickRole(); // who pushes the car sets it off, too
        return;
    }
    const float way = (event.position.x - event.pressed.x) / Screen::Scale();
    if (std::abs(way) > 40)
        ChangeLane(way > 0);
}

// ---- What the car meets

void RacingcarPanelUI::OnTouch(Ptr<TouchBox> thing)
{
    Node& node = thing->GetNode();
    const Ptr<Runner_Chunk1> road = node.GetAbove<Runner_Chunk1>();
    const std::string& name = node.Name();
    if (!road)
        return;
    if (name == "StartTurn") {
        RacingCarCtrl->PlayCarTurnAni();
        PlayUISound(GameResData->LaneChange);
        runnerSceneManager1->EnterBifurcationRoad();
    } else if (name == "Star") {
        node.SetShown(false);
        TakeStar();
    } else if (name == "Puddle" || name == "Stone") {
        node.SetShown(false);
        Bump(name == "Puddle");
    } else {
        EnterRoad(road);
    }
}

void RacingcarPanelUI::EnterRoad(Ptr<Runner_Chunk1> road)
{
    const std::string& name = road->GetNode().Name();
    const auto Is = [&name](const char* word) { return name.find(word) != std::string::npos; };
    RacingCarCtrl->SetNowType(road->RoadType == RoadKind::Fork ? CarNowType::TurnRoad
            : Is("PuddleRoad")                                 ? CarNowType::PuddleRoad
            : Is("MuddyRoad")                                  ? CarNowType::MuddyRoad
                                                               : CarNowType::NormalRoad);
    const bool hasStars = road->IsRewardRoad && road->RoadType == RoadKind::Ordinary;
    ShowStarPanel->SetShown(hasStars);
    ShowProgressPanel->SetShown(!hasStars);
    if (road->RoadType == RoadKind::Fork)
        answer = Answer::Wanted;
    if (road->RoadType == RoadKind::End)
        GameOverPanel();
    if (road->RoadType != RoadKind::Ordinary || road->IsRewardRoad || answer != Answer::Wanted)
        return;
    if (GameLogic->FindQuestion()) {
        StartAnswerQuestion();
    } else if (!std::exchange(ShowEndRoad, true)) {
        runnerSceneManager1->AddEnd();
        PlayUISound(GameResData->OverGame);
    }
}

void RacingcarPanelUI::TakeStar()
{
    PlayUISound(GameResData->HitStarAudio);
    ShowStarNum->SetText(ToText(++StarNum));
}

Task<> RacingcarPanelUI::Bump(bool isWet)
{
    ++bumps;
    runnerSceneManager1->Hold();
    PlayUISound(isWet ? GameResData->HitPuddleAudio : GameResData->HitStoneAudio);
    co_await Delay(Seconds(RacingCarCtrl->PlayCarHitAni(isWet)));
    runnerSceneManager1->Release();
    --bumps;
}

// ---- Questions

Task<> RacingcarPanelUI::StartAnswerQuestion()
{
    if (RacingCarSingleUI->GetNode().IsShown()) // the last one is still praised; the next piece of road asks
        co_return;
    answer = Answer::Open;
    const int index = GameLogic->Series()->NowIndex;
    DotReport::Instance().ReportData(ReportType::gamePlaying, index);
    MidBgCtrl->PlayBg(runnerSceneManager1->NowScenery());
    co_await Delay(1s);
    PlayUISound(GameResData->ShowQuestionPanelAudio);
    const Ptr<OptionCard> card = co_await RacingCarSingleUI->Ask(DataGameBase->GetQuestion(index), GameLogic);
    const bool isRight = card->OptionData->IsAnswer;
    SendQuestionOver(isRight);
    RacingCarSingleUI->ShowResult(card);
    if (isRight)
        co_await Praise();
    else
        co_await PlayUISound(GameResData->AnswerErrorAudio);
    co_await RacingCarSingleUI->Leave();
}

void RacingcarPanelUI::SendQuestionOver(bool checkIsSuccess)
{
    GameLogic->QuestionOverOne(checkIsSuccess);
    ShowProgress();
    runnerSceneManager1->AddNextBitfurcationRoad(checkIsSuccess, RacingCarCtrl->IsRight);
    answer = Answer::Given;
}

Task<> RacingcarPanelUI::Praise()
{
    co_await PlayUISound(GameResData->AnswerRightAudio);
    RacingCarCtrl->PlayCarRightAni();
    co_await PlayUISound(GameResData->MoxiPraiseAudio);
}

// ---- The end

Task<> RacingcarPanelUI::GameOverPanel()
{
    if (std::exchange(GameIsOver, true))
        co_return;
    co_await runnerSceneManager1->StopToEnd(Ct());
    RacingCarCtrl->PlayCarRightAni();
    co_await PlayUISound(GameResData->GameOverMoxiAudio);
    IsCanCtrl = false;
    PlayUISound(GameResData->GameOverTipShowAudio);
    const OverPanel& look = *GameResData->overPanel;
    const auto panel = std::make_shared<OverPanel>(look.BgPanel, look.LeftPanel, look.RightPanel);
    panel->ScoreNum = ToText(StarNum * 200);
    panel->ComboNum = DataGameBase->GetQNum();
    panel->RightNum = StarNum;
    OpenOverTip(panel);
}

}
