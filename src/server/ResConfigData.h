#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

using namespace engine;

// A file as a resource list names it.
struct BuildResConfigItemData : Record {
    HAS_FIELDS
    std::string ResName;
    std::string SourceID; // another one: another version of the file
    int64_t Size = 0;
};

// A resource list, from the content server or beside the files on the device.
struct BuildResConfigData : Record {
    HAS_FIELDS
    std::string sdkVersion; // that stored the list
    List<BuildResConfigItemData> ResDatas, BundleResDatas;
    std::optional<std::string> GameSpineDataJson, GameSpineDataClassName;
};

// One file to download. Each pass tries its address and then the backup ones.
struct ResConfigItemData {
    std::string ResName, SourceID;
    int64_t Size = 0;
    bool UnComparess = true; // an archive, to be unpacked
    std::string LocalStorePath;
    int tryLoadCount = 0; // further passes that have begun
    List<std::string> BackupServerUrls;
    Bytes ZipBytes; // waits to be unpacked

    const std::string& ServerUrl() const { return _serverUrl; }
    void SetServerUrl(std::string address) { _downUrl = _serverUrl = std::move(address); }
    void SetBackupServerUrls(const std::string& addresses); // with commas between them; none changes nothing
    const std::string& DownUrl() const { return _downUrl; } // of the next try
    std::string BackupServerUrl(); // moves on to the next one; empty when there is none left

    std::string LocalFilePath() const { return LocalStorePath + "/" + ResName; }
    std::string TempLocalStorePath() const { return LocalStorePath + "Temp"; }
    std::string TempLocalFilePath() const { return TempLocalStorePath() + "/" + ResName; }

    bool TryComplete() const;
    void SetTryDownData(); // the next pass

private:
    std::string _serverUrl, _downUrl;
    size_t backServerIndex = 0;
};

// The resources of one lesson.
struct ResConfigData {
    std::string AllText; // as it came
    List<Shared<ResConfigItemData>> ResDatas;
    List<BuildResConfigItemData> BundleResDatas;

    int64_t TotalAssetSize() const;
};

}
