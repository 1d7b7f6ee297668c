#include "questions/games/InGameLogics.h"

#include "reporting/PreviewDataReport.h"

namespace QuillbayTemplate {

FIELDS(GameSingleLogic, SingleLogic)
FIELDS(GameReadFollowLogic, ReadFollowLogic)

bool GameSingleLogic::CheckResult(Shared<OptionData> optionData)
{
    const bool isRight = SingleLogic::CheckResult(optionData);
    if (!isRight)
        SendReportData();
    return isRight;
}

Shared<ReportPreviewData> GameReadFollowLogic::GetReportPreviewData() { return PreviewFlashCardData; }

}
