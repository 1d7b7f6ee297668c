#include "lesson/SingleLogic.h"

#include "foundation/events/QuillEventName.h"
#include "screens/stack/EventParams.h"

namespace QuillbayTemplate {

FIELDS(SingleLogic, SimpleBaseLogic)

void SingleLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    ResetCheckData();
    OpenUI(data);
}

void SingleLogic::ResetCheckData()
{
    SelectNum = _wrongNumber = 0;
    _curSelectOption = nullptr;
}

bool SingleLogic::CheckResult(Shared<OptionData> optionData)
{
    _curSelectOption = optionData;
    ++SelectNum;
    if (optionData->IsAnswer)
        SendReportData();
    else
        ++_wrongNumber;
    return optionData->IsAnswer;
}

int SingleLogic::CalculateStarNum() { return SelectNum == 0 ? 0 : std::max(3 - _wrongNumber, 1); }

void SingleLogic::OpenFunUi(int qIndex)
{
    Send(QuillEventName::LiveListenToPicture, std::make_shared<QuillEventIntParams>(qIndex));
}

// ---- For the reports

std::string SingleLogic::GetReportPicPath()
{
    return _curSelectOption ? CurrentData->GetPicName(_curSelectOption->PicName) : "";
}

Map<std::string, std::string> SingleLogic::GetSimpleExtra()
{
    return { { "cnt", ReportedCount(GetClickNum()) }, { "errCnt", ReportedCount(_wrongNumber) } };
}

}
