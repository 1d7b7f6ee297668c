#pragma once
#include "app/IOrvixUnLoad.h"
#include "download/ResConfigData.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

// What belongs to the lesson that is downloaded, or was.
struct ABDownLoadConfigData {
    virtual ~ABDownLoadConfigData() = default;

    std::shared_ptr<ResConfigItemData> ResourceConfig; // the list's own file
    std::shared_ptr<ResConfigData> AssetConfigData = std::make_shared<ResConfigData>();
    std::string LessonConfigName; // in that list
    std::string AssetBundleManifestName;
};

class ABDownLoadManager : public GearLib::Singleton<ABDownLoadManager>, public IOrvixUnLoad {
public:
    std::shared_ptr<ABDownLoadConfigData> DownLoadConfigData;

    ABDownLoadManager& Config(std::shared_ptr<ABDownLoadConfigData> configData);
    ABDownLoadManager& RegistLocalResData(std::shared_ptr<ResConfigData> localResConfigData);
    void OrvixUnload() override { DownLoadConfigData = nullptr; }
};

// Finds the files on the device for those who read packages.
namespace ABDataProxy {

std::shared_ptr<ResConfigItemData> GetResConItemData(const std::string& abName); // null when it is in no list
std::string LocalLConfigPath(); // of the lesson's configuration; empty when there is none

}

}
