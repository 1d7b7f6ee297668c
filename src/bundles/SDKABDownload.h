#pragma once
#include "launch/LessonData.h"
#include "server/ABDownLoadManager.h"

// A packaged lesson and its folder on the device.
namespace QuillbayTemplate::SDKABDownload {

// Brings the folder up to date, and registers what lies there. It stays as it is until everything has come. A full disk
// costs other lessons theirs.
Task<ClassErrorStatus> StartDownload(LoadProgressEvent progressEvent);

// What an earlier run has stored is good enough.
void RegisterLocalResData();
void DelTempDir(const std::string& course); // a download that came to nothing

// ---- Steps that live classes take, too

Shared<ABDownLoadConfigData> MakeConfig();
void SetLoadInfo(ResConfigItemData& configData); // the addresses, from what the server said of the lesson
Shared<ResConfigData> ParseBundleResConfig(const std::string& configText); // null for what is no list
Shared<ResConfigData> ReadLocalBundleResInfo(const ResConfigItemData& resourceConfig);

}
