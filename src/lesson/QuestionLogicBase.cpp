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
    if (params->isTaken)
        return;
    QuillDebug::LogError(Format("there is no screen for a question: {0}", params->UiName));
    LogicMng::Instance()->SkipQuestion();
}

void QuestionLogicBase::SetStartTime() { StartTime = Clock::Now(); }

double QuestionLogicBase::GetGameTime() const { return Seconds(Clock::Now() - StartTime).count(); }

// ---- Resources

List<QuestionLogicBase::Resource> QuestionLogicBase::All(Kind kind)
{
    List<Resource> found = GetResourcesDataList();
    std::erase_if(found, [kind](const Resource& resource) { return resource->ResourcesType != kind; });
    return found;
}

QuestionLogicBase::Resource QuestionLogicBase::First(Kind kind)
{
    const List<Resource> all = All(kind);
    return all.empty() ? nullptr : all.front();
}

QuestionLogicBase::Resource QuestionLogicBase::GetResDataByUid(const std::string& uid)
{
    for (const Resource& resource : GetResourcesDataList()) {
        if (resource->UID == uid)
            return resource;
    }
    return nullptr;
}

}
