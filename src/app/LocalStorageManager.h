#pragma once
#include "engine/core/Fields.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

using namespace engine;

// What has to survive a restart of the app.
struct LocalStoreData : Record {
    HAS_FIELDS
    Map<int, List<std::string>> HomeWorkLocalDic; // of each app: the lessons that lie on the device
    bool LogSwitch = false; // the server wants to see the log
};

class LocalStorageManager : public GearLib::Singleton<LocalStorageManager> {
public:
    Shared<LocalStoreData> GetLocalStoreData() const; // null when nothing is stored, or nothing readable
    LocalStoreData ReadLocalData() const; // an empty one then
    void WriteLocalData(const LocalStoreData& record);

    void SaveLogOff(bool logOff);
    void AddLessonInfo(int appid, const std::string& lesson);
    void DelLessonInfo(int appid, const std::string& lesson);
    // Takes out another lesson than this one, if there is any, so that its files can go.
    std::optional<std::pair<int, std::string>> TryGetLessonInfo(int appid, const std::string& lesson);
    std::string IOS_Recorded() const; // "true" from the second call on, whenever that is
};

}
