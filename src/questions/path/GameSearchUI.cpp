#include "questions/path/GameSearchUI.h"

#include "data/QuestionSeries.h"
#include "launch/QuillDebug.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/GameResLoadPanel.h"
#include "questions/path/GameSearchLogicCtrl.h"
#include "questions/path/ReadFollowSearch.h"
#include "questions/path/SearchData.h"
#include "questions/path/SearchMoxi.h"
#include "questions/path/StageCtrl.h"
#include "questions/reading/ReadFollowLogic.h"
#include "reporting/DotReport.h"

namespace QuillbayTemplate {

FIELDS(GameSearchUI, GameSecondBaseUI, searchCtrl, stageCtrl, readFollowSearch, loadPanle)

void GameSearchUI::Build()
{
    if (!SimpleData)
        throw std::runtime_error("there is nothing to find in the grid");
    StopMusic();
    settings = Settings<SearchData>();
    stars = 0;
    searchCtrl->Init(settings->gameSearchData);
    stageCtrl->Init(settings);
    readFollowSearch->GetNode().SetShown(false);
    loadPanle->InitUIData(
        this, { .BgName = settings->gameSearchData.loadBG, .BgAudio = settings->gameSearchData.loadBgm });
}

Task<> GameSearchUI::PlayStartAudio()
{
    co_await Load(loadPanle);
    IsCanCtrl = true;
    co_await Delay(0.3s);
    stageCtrl->Speak(settings->gameSearchData.hint);
    while (const Shared<DataSimple> question = GameLogic->Series()->CurrentQuestion()) {
        co_await PlayRound();
        co_await ReadWord(question);
    }
    GameOver();
}

// ---- A round

int GameSearchUI::StepsOf(int round) const
{
    return std::clamp(round + 1 - std::max(settings->gameSearchData.stage1QuesCount, 2), 0, 4);
}

Task<> GameSearchUI::PlayRound()
{
    const int round = GameLogic->Series()->NowIndex, steps = StepsOf(round);
    QuillDebug::Log(Format("当前stage：{0}", round));
    QuillDebug::Log(steps ? "阶段2重置" : "阶段1重置");
    DotReport::Instance().ReportData(ReportType::gamePlaying, round + 1);
    PlayMusic(settings->gameSearchData.BGM);
    stageCtrl->Open(steps);
    co_await searchCtrl->Deal(steps);
    for (bool isThere = false; !isThere;) {
        const PathBoard::Steps way = co_await stageCtrl->Choose();
        isThere = co_await searchCtrl->Walk(way, steps > 0);
    }
}

Task<> GameSearchUI::ReadWord(Shared<DataSimple> question)
{
    QuillDebug::Log("进入跟读环节并结束跟读环节");
    StopMusic();
    stageCtrl->Hush();
    co_await readFollowSearch->Read(question, settings, GameLogic);
    const Ptr<ReadFollowLogic> logic = readFollowSearch->ReadFollowLogic;
    stars += logic->CalculateStarNum();
    QuillDebug::Log(Format("获得星星数{0}", stars));
    GameLogic->QuestionOverOne(logic->GetScore() >= 70);
}

void GameSearchUI::SetBtnState(bool onOff) { stageCtrl->SetBtnState(onOff); }

void GameSearchUI::MoveOverPath()
{
    stageCtrl->Open(StepsOf(GameLogic->Series()->NowIndex));
    searchCtrl->moxiPlayer->StandAt(searchCtrl->PositionOf(searchCtrl->Board().Walker()));
}

Task<> GameSearchUI::PlayChengZaiSound()
{
    for (const Shared<SpineAniData>& start : OneOf(searchCtrl->bao->ResData->GetStartAniListByKey("0"), 0))
        co_await PlayUISound(start->AniAudioName);
    searchCtrl->touched();
}

void GameSearchUI::GameOver()
{
    IsCanCtrl = false;
    stageCtrl->CloseStage();
    const Shared<OverPanel> own = settings->gameSearchData.overPanel;
    const auto panel = own ? std::make_shared<OverPanel>(*own) : std::make_shared<OverPanel>();
    panel->ScoreNum = ToText(stars * 100);
    panel->ComboNum = panel->RightNum = -1;
    panel->OverAudio.clear();
    OpenOverTip(panel);
}

}
