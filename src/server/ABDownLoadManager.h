#pragma once
#include "foundation/IOrvixUnLoad.h"
#include "foundation/gearlib/Singleton.h"
#include "server/ResConfigData.h"

namespace QuillbayTemplate {

// What belongs to the lesson that is downloaded, or was.
struct ABDownLoadConfigData {
    virtual ~ABDownLoadConfigData() = default;

    Shared<ResConfigItemData> ResourceConfig; // the list's own file
    Shared<ResConfigData> AssetConfigData = std::make_shared<ResConfigData>();
    std::string LessonConfigName; // in that list
    std::string AssetBundleManifestName;
};

class ABDownLoadManager : public GearLib::Singleton<ABDownLoadManager>, public IOrvixUnLoad {
public:
    Shared<ABDownLoadConfigData> DownLoadConfigData;

    ABDownLoadManager& Config(Shared<ABDownLoadConfigData> configData);
    ABDownLoadManager& RegistLocalResData(Shared<ResConfigData> localResConfigData);
    void OrvixUnload() override { DownLoadConfigData = nullptr; }
};

// Finds the files on the device for those who read packages.
namespace ABDataProxy {

Shared<ResConfigItemData> GetResConItemData(const std::string& abName); // null when it is in no list
std::string LocalLConfigPath(); // of the lesson's configuration; empty when there is none

}

}
