#include "lesson/QuestionLogicBase.h"

#include "data/GameDataContainer.h"
#include "engine/core/Clock.h"
#include "engine/core/Json.h"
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

// ---- Games

Shared<GameEventData> QuestionLogicBase::GetNewGameData() const { return GameDataContainer->GameData->GameEventData; }

Shared<Record> QuestionLogicBase::GetGameData() const
{
    const GameEventData& settings = *GetNewGameData();
    const Place place { nullptr, "the settings of a game" };
    const std::optional<Json> read = ParseJson(settings.JsonData, place.name);
    return read ? CreateRecord<Record>(settings.DataClassName, *read, place) : nullptr;
}

// ---- Resources

List<QuestionLogicBase::Resource> QuestionLogicBase::All(Kind kind)
{
    List<Resource> found = GetResourcesDataList();
    std::erase_if(found, [kind](const Resource& resource) { return resource->ResourcesType != kind; });
    return found;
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
