#include "questions/memory/GameBareelUI.h"

#include "data/QuestionSeries.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/GameResLoadPanel.h"
#include "questions/memory/BareelItem.h"
#include "questions/memory/MemoryLogics.h"
#include "reporting/DotReport.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(GameBareelUI, MemoryGameUI, Panel, BgPic, BgSpineItem)

void GameBareelUI::Build()
{
    MemoryGameUI::Build();
    Panel->InitUIData(this, { .BgName = CardData().ProgressBgName, .BgAudio = CardData().ProgressBgAudio });
    const std::string bgName = IsSetOrder ? GetBgName() : "";
    BgPic->SetSprite(bgName.empty() ? nullptr : KiteResManager::Instance()->LoadSceneSprite(this, bgName, BgPic));
    const auto background = FindResource(CardData().ResourcesIDList, QuillbayConstant::TemplateResType::Decoration);
    if (background) {
        BgSpineItem->Init(background, this);
        BgSpineItem->PlayIdleAni();
    }
    if (!NextGroup())
        throw std::runtime_error("there is nothing in the barrels");
}

void GameBareelUI::WhenDisabled()
{
    idling.Cancel();
    MemoryGameUI::WhenDisabled();
}

// ---- Rounds

bool GameBareelUI::NextGroup()
{
    int& round = GameLogic->Series()->NowIndex;
    for (; (CurData = DataGameBase->GetQuestion(round)); ++round) {
        curLogic->CurrentData = CurData;
        Deal(CurData->OptionDataList);
        if (!ShutCards().empty())
            break;
    }
    if (CurData)
        QuillDebug::Log(Format("开始新的一轮-------------------第{0}轮", round + 1));
    for (const Ptr<BareelItem>& barrel : CardsView->GetNode().AllBelow<BareelItem>())
        barrel->SetAudio(CardData().BareelAudio);
    return bool(CurData);
}

Task<> GameBareelUI::PlayStartAudio()
{
    co_await Load(Panel);
    PlayMusic(CardData().BgAudio);
    co_await StartRound();
}

Task<> GameBareelUI::StartRound()
{
    isCanPlayerClick = true;
    co_await MemoryGameUI::PlayStartAudio();
    if (FaceCards.empty()) // else the pupil has begun already
        OpenTimer("启动 初始");
}

Task<> GameBareelUI::PlayIntroduceSound()
{
    const auto& introduction = CardData().cardQuestion;
    co_await PlayAudio(introduction.empty() ? CurData->IntroduceSound : introduction[0]->IntroduceSound);
}

void GameBareelUI::Paired(Shared<OptionData> pair)
{
    const int round = GameLogic->Series()->NowIndex;
    curLogic.As<GameBareelUILogic>()->ReportPair(pair, round, IsLastPair() && round + 1 == DataGameBase->GetQNum());
}

Task<> GameBareelUI::TurnBack(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second)
{
    const double start = Clock::Time();
    co_await All(first->SetRecover(), second->SetRecover());
    QuillDebug::Log(Format("失败动画长度{0}", Clock::Time() - start));
    for (const Ptr<CardSpintImg>& barrel : { first, second })
        barrel->Get<BareelItem>()->AddForceToItem();
    co_await Delay(1s);
}

Task<> GameBareelUI::AllPaired()
{
    DotReport::Instance().ReportData(ReportType::gamePlaying);
    ++GameLogic->Series()->NowIndex;
    if (NextGroup())
        co_return co_await StartRound();
    QuillDebug::Log("多轮结束了");
    co_await GameAllOver();
}

// ---- While nobody acts

void GameBareelUI::OpenTimer(const char* why)
{
    QuillDebug::Log(Format("【计时】{0}", why));
    Idle(idling.Renew(Ct()));
}

void GameBareelUI::Touched()
{
    ClearTimer("点击结束计时");
    if (FaceCards.empty()) // else the open one is saying its word
        StopSoundPlay(); // the pupil knows what to do
    ++curLogic.As<GameBareelUILogic>()->TotleClick;
}

void GameBareelUI::ClearTimer(const char* why)
{
    QuillDebug::Log(why);
    idling.Cancel();
}

Task<> GameBareelUI::Idle(CancelToken now)
{
    co_await engine::Delay(5s, now);
    const List<Ptr<CardSpintImg>> barrels = ShutCards();
    if (barrels.empty())
        co_return QuillDebug::Log("游戏结束了，，，，，，，，，，");
    co_await AnyOf(barrels)->PlayEndAni();
    if (!now.IsCancelled())
        OpenTimer("启动 播完");
}

}
