#include "lesson/QuestionLogicBase.h"

#include "engine/core/Clock.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "reporting/DataReportManager.h"
#include "reporting/DataTrackingReport.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(QuestionLogicBase, ReportedLogic)

void QuestionLogicBase::StartLogic(Shared<DataBase> data)
{
    SetStartTime();
    _currentPrefabName = data->PrefabName;
    DataReportManager::Instance().Start();
    DataTrackingReport::TrackInstance().StartGame();
}

void QuestionLogicBase::OpenUI(Shared<DataBase> currentdata)
{
    const auto params = std::make_shared<OpenCourseEventParams>(_currentPrefabName, std::move(currentdata));
    UIHelp::OpenCourseUi(params);
    if (!params->isTaken)
        LogicMng::Instance()->SkipQuestion(params->Params->Data);
}

void QuestionLogicBase::SetStartTime() { StartTime = Clock::Now(); }

double QuestionLogicBase::GetGameTime() const { return Seconds(Clock::Now() - StartTime).count(); }

}
