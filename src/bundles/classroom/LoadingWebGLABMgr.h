#pragma once
#include "bundles/classroom/AssetsBundleLoadUI.h"

namespace QuillbayTemplate {

NAMED_ENUM(DownloadState, BeforeDownload, Downloading, DownloadSuccess, DownloadFailed)
struct DownLoadContent {
    DownloadState State {};
    int QNum = 0;
};

// Downloads single questions of a live class when they are needed. The one that was asked for last comes next.
class LoadingWebGLABMgr : public Component {
    HAS_FIELDS
public:
    Ptr<AssetsBundleLoadUI> LoadUi; // need not be there

    static Ptr<LoadingWebGLABMgr> Instance() { return instance; }
    static std::string BundleFullLocalPath(); // the lesson's packages

    void Init(); // for a new lesson; the queue stays
    static void ReadGameConfig(); // once
    Task<> DownLoadAbs(List<int> questionNums, Action callBack = {}); // until all questions have their files
    Task<> DownloadAb(int qNum, Action callBack = {}); // fetches a question's files, and opens its packages
    Task<> Download(int qNum); // until nothing waits any more, if nothing did

    const List<int>& DownLoadQuestionIdList() const { return queue; } // the first one is under way

    void WhenCreated() override { instance = this; }

private:
    Task<> Fetch(int qNum);
    Task<> DownloadFirst();
    void ShowProgress(int qNum, int index, int count);

    static inline Ptr<LoadingWebGLABMgr> instance;
    List<int> queue;
    bool DownLoading = false;
};

}
