#include "app/LocalStorageManager.h"

#include "engine/storage/KeyValues.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(LocalStoreData, Record, HomeWorkLocalDic, LogSwitch)

static constexpr const char* key = "Quillbay_homework";

Shared<LocalStoreData> LocalStorageManager::GetLocalStoreData() const
{
    const std::string text = KeyValues::Get(key);
    const auto record = std::make_shared<LocalStoreData>();
    return !text.empty() && FromJson(*record, text, key) ? record : nullptr;
}

LocalStoreData LocalStorageManager::ReadLocalData() const
{
    const Shared<LocalStoreData> stored = GetLocalStoreData();
    return stored ? *stored : LocalStoreData();
}

void LocalStorageManager::WriteLocalData(const LocalStoreData& record) { KeyValues::Set(key, ToJson(record)); }

void LocalStorageManager::SaveLogOff(bool logOff)
{
    LocalStoreData record = ReadLocalData();
    record.LogSwitch = logOff;
    WriteLocalData(record);
}

void LocalStorageManager::AddLessonInfo(int appid, const std::string& lesson)
{
    LocalStoreData record = ReadLocalData();
    List<std::string>& lessons = record.HomeWorkLocalDic[appid];
    if (!lessons.Contains(lesson))
        lessons.push_back(lesson);
    WriteLocalData(record);
    QuillDebug::Log(Format("AddLessonInfo:本地存储的课程记录，{0} : {1}", key, KeyValues::Get(key)));
}

void LocalStorageManager::DelLessonInfo(int appid, const std::string& lesson)
{
    LocalStoreData record = ReadLocalData();
    List<std::string>* lessons = record.HomeWorkLocalDic.Find(appid);
    if (lessons && lessons->Remove(lesson))
        WriteLocalData(record);
    QuillDebug::Log("DelLessonInfo:本地存储的课程记录，" + KeyValues::Get(key));
}

std::optional<std::pair<int, std::string>> LocalStorageManager::TryGetLessonInfo(int appid, const std::string& lesson)
{
    for (const auto& [app, lessons] : ReadLocalData().HomeWorkLocalDic) {
        for (const std::string& stored : lessons) {
            if (app == appid && stored == lesson)
                continue;
            DelLessonInfo(app, stored);
            return std::pair(app, stored);
        }
    }
    return std::nullopt;
}

std::string LocalStorageManager::IOS_Recorded() const
{
    const std::string before = KeyValues::Get("IOS_HasUseRecord");
    if (before.empty())
        KeyValues::Set("IOS_HasUseRecord", "true");
    return before;
}

}
