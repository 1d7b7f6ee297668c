#include "questions/games/GameSingleLogic.h"

namespace QuillbayTemplate {

FIELDS(GameSingleLogic, SingleLogic)

bool GameSingleLogic::CheckResult(Shared<OptionData> optionData)
{
    const bool isRight = SingleLogic::CheckResult(optionData);
    if (!isRight)
        SendReportData();
    return isRight;
}

}
