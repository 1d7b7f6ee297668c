#pragma once
#include "bundles/HomeWorkResDownLoadMgr.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

// Brings the questions of live classes onto the device, each with all its files. One question at a time.
class ResDownloadMgr : public GearLib::Singleton<ResDownloadMgr> {
public:
    // Asked for with these parameters, or those of the launch. A question that the server does not describe throws.
    Task<> StartDownload(ResProgressEvent callBack, JsonText data = {});
    bool CheckLocalNeedLoadQNum(int qId) const; // any of it

    // Its steps, for who has a list of his own.
    void InitData(); // nothing of the last question is known any more
    void SetNeedDownload(List<Shared<ResConfig>> downloads) { _downLoads = std::move(downloads); }
    Task<> DownLoadRes(ResProgressEvent callBack);
    static Shared<QuillAIContainer> LoadConfigData(); // the lesson of the question that came last

private:
    List<Shared<ResConfig>> _downLoads;
};

}
