#pragma once
#include "foundation/gearlib/Singleton.h"
#include "server/ABDownLoader.h"

namespace QuillbayTemplate {

// Downloads one list of files at a time, and keeps its failures to itself.
class DLoadManager : public GearLib::Singleton<DLoadManager> {
public:
    // As ABDownLoadManager does. Whoever waits for the list before ends as cancelled.
    Task<bool> Load(List<Shared<ResConfigItemData>> downResList, LoadProgressEvent progressEvent = {});
    Task<bool> Load(Shared<ResConfigItemData> downRes, LoadProgressEvent progressEvent = {})
    {
        return Load(List<Shared<ResConfigItemData>> { std::move(downRes) }, std::move(progressEvent));
    }
    void CancelTask() { Cts.Cancel(); } // nobody waits any more, and the files still come
    void AbortDownloder();

private:
    void BeforeDestroy() override { AbortDownloder(); }

    std::shared_ptr<ABDownLoader> DLoader;
    CancelSource Cts;
};

}
