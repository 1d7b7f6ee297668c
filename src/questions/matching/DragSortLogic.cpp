#include "questions/matching/DragSortLogic.h"

#include "data/ClassInData.h"
#include "foundation/DateTimeUtil.h"
#include "launch/LessonData.h"
#include "questions/matching/DragRebotSortUI.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(ReportClassInDataDragSort, ReportClassInData, totalNum, operationList)
FIELDS(DragTemplateMirror, Record, DragSuccess, InitSeed, SelectNum, WrongNum, StartTime)
FIELDS(DragSortLogic, CountingLogic)

// Live classes ask for both kinds under one name. Their packages may have the robot's screen there; the player hasn't.
void DragSortLogic::OpenUI(Shared<DataBase> data)
{
    if (data.As<DataClassInRebotSort>()) {
        const Ptr<Node> named = KiteResManager::Instance()->LoadUiPrefab(_currentPrefabName);
        if (!named || !named->Get<DragRebotSortUI>())
            _currentPrefabName = "DragRebotSortUI";
    }
    CountingLogic::OpenUI(data);
}

// ---- What is dropped

void DragSortLogic::ResetCheckData()
{
    CountingLogic::ResetCheckData();
    questionStatus = firstRight = 0;
    operations.clear();
}

bool DragSortLogic::Drop(int word, bool isRight)
{
    firstRight += isRight && !operations[word];
    ++operations[word];
    return Count(isRight);
}

int DragSortLogic::DropsOf(int word) const
{
    const auto found = operations.find(word);
    return found == operations.end() ? 0 : found->second;
}

// ---- Mirrors

void DragSortLogic::Write(DragTemplateMirror& mirror) const
{
    mirror.SelectNum = SelectNum;
    mirror.WrongNum = _wrongNumber;
    mirror.StartTime = Utils::ToIsoString(StartTime);
}

void DragSortLogic::Restore(const DragTemplateMirror& mirror)
{
    SelectNum = mirror.SelectNum;
    _wrongNumber = mirror.WrongNum;
    Utils::ParseIsoString(mirror.StartTime, StartTime);
}

void DragSortLogic::RestoreRight(int word, int before)
{
    operations[word] = before + 1;
    firstRight += !before;
}

// ---- Reports

bool DragSortLogic::IsNeedReportData()
{
    const LessonData& lesson = LessonData::instance();
    return !lesson.IsTopic() || !lesson.ClassLiveMessage.CurClassInfo.user.IsTeacher();
}

Shared<ReportClassInData> DragSortLogic::GetReportClassInData()
{
    const auto report = std::make_shared<ReportClassInDataDragSort>();
    std::map<int, int> all = operations;
    for (const Shared<OptionData>& option : CurrentData->GetOptionList())
        all.try_emplace(option->Id, 0);
    for (const auto& [word, drops] : all)
        report->operationList[word] = drops;
    report->totalNum = int(CurrentData->GetOptionList().size());
    return report;
}

void DragSortLogic::SetReportCommonData(ClassInDataReportEntity& entity)
{
    const ClassLiveMessage& live = LessonData::instance().ClassLiveMessage;
    const size_t words = CurrentData->GetOptionList().size();
    entity.gameDuration = int(GetGameTime());
    entity.roomType = live.CurClassInfo.roomType;
    entity.gameNum = live.CurGameTimes;
    entity.gameTemplateId = CurrentData->GameTemplateId;
    entity.sceneId = CurrentData->SceneId;
    entity.questionStatus = questionStatus;
    entity.rightRate = words ? float(firstRight) / float(words) : 0;
}

}
