#include "questions/memory/MemoryLogics.h"

#include "speech/BizLangConfig.h"

namespace QuillbayTemplate {

FIELDS(CradGameLogic, GamePlayLogic)
FIELDS(GameCardLogic, GameContainerLogic)
FIELDS(GameBareelUILogic, CradGameLogic)
FIELDS(GameBareelContainerLogic, GameContainerLogic)

int CradGameLogic::GetStarNum(int failures) { return failures < 6 ? 3 : failures < 10 ? 2 : failures < 14 ? 1 : 0; }

void GameBareelUILogic::ReportPair(Shared<OptionData> pair, int round, bool isLastOfAll)
{
    found = std::move(pair);
    NowAnswerIndex = round;
    QGroupIsFinish = isLastOfAll;
    ReportData();
    found = nullptr;
}

std::string GameBareelUILogic::GetReportPicPath()
{
    return found && !found->PicName.empty() ? CurrentData->GetPicName(found->PicName) : "";
}

int GameBareelUILogic::GetRightOptionContentCharNum(DataSimple&)
{
    return int(ToUnits(BizLangConfig::Instance().GetLangCharacter(GetReportCommitContent())).size());
}

}
