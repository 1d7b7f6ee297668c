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

}
