#include "questions/games/InGameLogics.h"

#include "data/GameDataContainer.h"
#include "lesson/LogicMng.h"
#include "questions/games/GameLogicBase.h"
#include "reporting/PreviewDataReport.h"

namespace QuillbayTemplate {

template<class Logic>
void InGame<Logic>::OpenUI(Shared<DataBase> data)
{
    LogicMng& lesson = *LogicMng::Instance();
    if (lesson.GetNowUseDataBase() == data)
        lesson.SkipQuestion(data);
}
template class InGame<SingleLogic>;
template class InGame<ReadFollowLogic>;

FIELDS(GameSingleLogic, SingleLogic)
FIELDS(GameReadFollowLogic, ReadFollowLogic)

bool GameSingleLogic::CheckResult(Shared<OptionData> optionData)
{
    const bool isRight = SingleLogic::CheckResult(optionData);
    if (!isRight)
        SendReportData();
    return isRight;
}

Ptr<ReadFollowLogic> GameReadFollowLogic::Start(Shared<DataSimple> question, Ptr<QuestionLogicBase> game)
{
    const auto logic = LogicMng::Instance()->FindLogic("GameReadFollowLogic").As<GameReadFollowLogic>();
    const Ptr<GameLogicBase> whole = game.As<GameLogicBase>();
    logic->StartLogic(question);
    logic->SetPlace(whole ? whole->Series()->NowIndex : 0, whole ? whole->CurrentData->GetQNum() : 0);
    return logic;
}

Shared<ReportPreviewData> GameReadFollowLogic::GetReportPreviewData() { return PreviewFlashCardData; }

}
