#pragma once
#include "launch/LessonData.h"
#include "server/ABDownLoadManager.h"

namespace QuillbayTemplate {

// The packages of a whole lesson for live classes: they come in archives, one after the other, and are opened at once.
class ABDownLoadManagerWebGL : public GearLib::Singleton<ABDownLoadManagerWebGL>, public IOrvixUnLoad {
public:
    Shared<ABDownLoadConfigData> DownLoadConfigData;
    std::string LessonConfig; // the text of the lesson that came last

    Task<bool> StartDownLoad(LoadProgressEvent progressEvent); // which counts files
    void OrvixUnload() override;

private:
    void OpenPackages(const std::string& folder);
};

namespace WebGLABDownload {

Task<ClassErrorStatus> StartDownload(LoadProgressEvent progressEvent);
void RegisterLocalResData(); // what an earlier run has stored is good enough

}

// What came with the player.
namespace WeGLLoadManager {

std::string LoadGameConfig(); // the deployment's settings; empty without any
// Opens the player's own packages before they are needed. Without a list of them, neither callback is called.
void StartLoadBundle(Callback<void(float)> progressUpdate, Action progressOver);

}

}
