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

private:
    Task<> DownLoadRes(List<Shared<ResConfig>> files, ResProgressEvent callBack);
};

}
