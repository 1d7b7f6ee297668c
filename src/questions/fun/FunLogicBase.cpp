#include "questions/fun/FunLogicBase.h"

#include "engine/core/Log.h"
#include "lesson/LogicMng.h"
#include "lesson/SingleLogic.h"
#include "reporting/QuestionReport.h"

namespace QuillbayTemplate {

FIELDS(FunLogicBase, SeriesLogic)
ALSO_NAMED(FunLogicBase, FunSingleLogic, FunSingleAutoLogic, FunReadFollowLogic, FunWriteFollowLogic, FunDrawLogic,
    FunSelectCourseLogic, FunTurnTableContainerLogic)
FIELDS(FunLeadingEduLogic, FunLogicBase)
FIELDS(FunSingLogic, FunLogicBase)

Shared<QuestionSeries> FunLogicBase::Begin(Shared<DataBase> entry)
{
    CurrentData = entry.As<DataFunBase>();
    FunDataContainer = CurrentData ? std::make_shared<QuillbayTemplate::FunDataContainer>(CurrentData) : nullptr;
    const Shared<DataSimple> first = FunDataContainer ? FunDataContainer->CurrentQuestion() : nullptr;
    _secondUiLogic = first ? first->LogicBase.As<SimpleBaseLogic>() : nullptr;
    if (_secondUiLogic.As<SingleLogic>())
        LeaveOutHopeless();
    return FunDataContainer && FunDataContainer->CurrentQuestion() ? FunDataContainer : nullptr;
}

// Whatever was tapped there would be wrong.
void FunLogicBase::LeaveOutHopeless()
{
    const auto choices = CurrentData.As<FunDataSingleSelect>();
    if (!choices)
        return;
    std::erase_if(choices->QuestionList, [](const Shared<DataSingleSelect>& question) {
        if (!question || question->GetAnswer())
            return false;
        Log::Error(Format("a question of an activity is left out: no option is right in \"{0}\"", question->Question));
        QuestionReport::ReportSkipped({ question->QId });
        return true;
    });
}

void FunLogicBase::StartNextQuestion()
{
    if (_secondUiLogic) {
        FunDataContainer->CurrentQuestion()->LogicBase = _secondUiLogic; // whatever it names
        return _secondUiLogic->StartLogic(FunDataContainer);
    }
    Log::Error(Format("an activity is left out: no logic plays its questions, in \"{0}\"",
        FunDataContainer->CurrentQuestion()->Question));
    LogicMng::Instance()->SkipQuestion(CurrentData);
}

// ---- Resources

List<FunLogicBase::Resource> FunLogicBase::GetResourcesDataList() const
{
    return CurrentData ? CurrentData->GetResourcesDataList() : List<Resource>();
}

List<FunLogicBase::Resource> FunLogicBase::All(Kind kind) const
{
    List<Resource> found = GetResourcesDataList();
    std::erase_if(found, [kind](const Resource& resource) { return resource->ResourcesType != kind; });
    return found;
}

FunLogicBase::Resource FunLogicBase::GetResDataByUid(const std::string& uid) const
{
    for (const Resource& resource : GetResourcesDataList()) {
        if (resource->UID == uid)
            return resource;
    }
    return nullptr;
}

}
