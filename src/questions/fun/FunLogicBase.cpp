#include "questions/fun/FunLogicBase.h"

#include "engine/core/Log.h"
#include "lesson/LogicMng.h"
#include "lesson/SimpleBaseLogic.h"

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
    const Shared<DataSimple> first = FunDataContainer ? FunDataContainer->GetSimpleData(-1) : nullptr;
    _secondUiLogic = first ? first->LogicBase.As<SimpleBaseLogic>() : nullptr;
    return first ? FunDataContainer : nullptr;
}

void FunLogicBase::StartNextQuestion()
{
    if (_secondUiLogic) {
        FunDataContainer->GetSimpleData(-1)->LogicBase = _secondUiLogic; // whatever it names
        return _secondUiLogic->StartLogic(FunDataContainer);
    }
    Log::Error("an activity is left out: no logic plays its questions");
    LogicMng::Instance()->SkipQuestion(CurrentData);
}

List<QuestionLogicBase::Resource> FunLogicBase::GetResourcesDataList()
{
    return CurrentData ? CurrentData->GetResourcesDataList() : List<Resource>();
}

}
