#pragma once
#include "engine/core/Callback.h"
#include "engine/net/Http.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

using namespace engine;

// Downloads single files to their places, one after the other.
class KiteDownloadManager : public GearLib::Singleton<KiteDownloadManager> {
public:
    using FinishCallback = Callback<void(const std::string& url)>; // also when the file did not come

    // Into the folder, under the name that the address ends with.
    void AddTask(const std::string& url, const std::string& savePath, FinishCallback finshCallBack = {});
    bool IsAllFinish() const { return waiting == 0; }

private:
    void BeforeDestroy() override { transfers.Abort(); }
    Task<> Download(std::string url, HttpCall call, FinishCallback finshCallBack);

    HttpGroup transfers { 1 };
    int waiting = 0;
};

}
