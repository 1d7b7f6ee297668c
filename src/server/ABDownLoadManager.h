#pragma once
#include "foundation/IOrvixUnLoad.h"
#include "foundation/gearlib/Singleton.h"
#include "server/ABDownLoader.h"

namespace QuillbayTemplate {

// What belongs to the lesson that is downloaded, or was.
struct ABDownLoadConfigData {
    Shared<ResConfigItemData> ResourceConfig; // the list's own file
    Shared<ResConfigData> AssetConfigData = std::make_shared<ResConfigData>();
    std::string LessonConfigName; // in that list
    std::string AssetBundleManifestName;
};

// Brings packages and other large files onto the device.
class ABDownLoadManager : public GearLib::Singleton<ABDownLoadManager>, public IOrvixUnLoad {
public:
    Shared<ABDownLoadConfigData> DownLoadConfigData;

    ABDownLoadManager& Config(Shared<ABDownLoadConfigData> configData);
    ABDownLoadManager& RegistLocalResData(Shared<ResConfigData> localResConfigData);

    Task<bool> StartDownLoad(LoadProgressEvent progressEvent); // all of AssetConfigData

    // Into the temporary folders beside their places; true when all are there. Several may run at a time.
    Task<bool> LoadAssetFromNet(List<Shared<ResConfigItemData>> downResList, LoadProgressEvent progressEvent = {});
    Task<bool> LoadAssetFromNet(Shared<ResConfigItemData> downRes, LoadProgressEvent progressEvent = {});
    Task<bool> LoadResourceConfig(Shared<ABDownLoadConfigData> configData) // the list's own file
    {
        return LoadAssetFromNet(configData->ResourceConfig);
    }
    Task<std::string> GetNetConfigContent(Shared<ResConfigItemData> resConfig); // empty when no address has it

    // What is missing on the device, or another version there. Null without a list from the server.
    static Shared<ResConfigData> CheckDownLoadBundleList(
        const Shared<ResConfigData>& netConfigData, const Shared<ResConfigData>& localConfigData);

    void StopDownLoader(); // whoever waits gets false
    void OrvixUnload() override;

private:
    void BeforeDestroy() override { StopDownLoader(); }

    std::vector<std::weak_ptr<ABDownLoader>> running;
};

// Finds the files on the device for those who read packages.
namespace ABDataProxy {

Shared<ResConfigItemData> GetResConItemData(const std::string& abName); // null when it is in no list
bool IsGameOverUI(const std::string& abName); // one that is there
std::string LocalLConfigPath(); // of the lesson's configuration; empty when there is none

}

}
