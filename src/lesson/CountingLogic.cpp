#include "lesson/CountingLogic.h"

namespace QuillbayTemplate {

FIELDS(CountingLogic, SimpleBaseLogic)

void CountingLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    ResetCheckData();
    OpenUI(data);
}

bool CountingLogic::Count(bool isRight)
{
    ++SelectNum;
    _wrongNumber += !isRight;
    return isRight;
}

int CountingLogic::CalculateStarNum() { return SelectNum ? std::max(3 - _wrongNumber, 1) : starsUntried; }

Map<std::string, std::string> CountingLogic::GetSimpleExtra()
{
    return { { "cnt", ReportedCount(GetClickNum()) }, { "errCnt", ReportedCount(_wrongNumber) } };
}

}
