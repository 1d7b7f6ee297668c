#include "lesson/SingleLogic.h"

#include "data/QuestionsResultData.h"
#include "foundation/events/QuillEventName.h"
#include "screens/stack/EventParams.h"

namespace QuillbayTemplate {

FIELDS(SingleLogic, CountingLogic)
ALSO_NAMED(SingleLogic, ClassInSingleLogic, EvaSingleLogic, ClassInSingleMoreLogic, EvaSingleMoreLogic)

void SingleLogic::ResetCheckData()
{
    CountingLogic::ResetCheckData();
    _curSelectOption = firstOption = nullptr;
}

bool SingleLogic::CheckResult(Shared<OptionData> optionData)
{
    _curSelectOption = optionData;
    if (!firstOption)
        firstOption = optionData;
    const bool isRight = Count(optionData->IsAnswer);
    if (isRight)
        SendReportData();
    return isRight;
}

void SingleLogic::OpenFunUi(int qIndex)
{
    Send(QuillEventName::LiveListenToPicture, std::make_shared<QuillEventIntParams>(qIndex));
}

std::string SingleLogic::GetFirstAnswers() { return firstOption ? AnswerText(*firstOption) : ""; }

std::string SingleLogic::GetReportPicPath()
{
    return _curSelectOption ? CurrentData->GetPicName(_curSelectOption->PicName) : "";
}

}
