#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Task.h"
#include "engine/net/Http.h"
#include "server/ResConfigData.h"

namespace QuillbayTemplate {

// Bytes that are there, bytes in all, and the file that came last. An empty download reports (1, 1, "").
using LoadProgressEvent = Callback<void(int64_t progress, int64_t total, const std::string& fileName)>;

// Why a download was given up as a whole. Others know these numbers.
NAMED_ENUM(emErrorCode, None, ParameterError, TimeOut, PreprocessError, DiskFull, WriteException,
    LoadMainManifestFailed = 101, LoadResourcesManifestFailed, LoadResourcesPackagesFailed, LoadNewMainManifestFailed,
    LoadNewResourcesManiFestFailed, NotFindAssetBundle = 201, InvalidURL = 1001, ServerNoResponse, DownloadFailed,
    DownloadMainConfigFileFailed, DownloadAssetBundleFailed, InvalidPackageName = 2001)

// A try that failed.
struct BaseErrorData {
    virtual ~BaseErrorData() = default;
};
struct AssetErrorData : BaseErrorData {
    Shared<ResConfigItemData> resConfig;
    std::string errMessage, errCode;

    const std::string& serverUrl() const { return resConfig->DownUrl(); }
    std::string ToString() const;
};

// A lesson's configuration that cannot be read.
struct ParseLessonJsonError : BaseErrorData {
    std::string errMessage;
};

// Downloads a list of files into the temporary folders beside their places: each from its address, then from the backup
// ones, and all over again as often as the server allows. Archives are unpacked there.
class ABDownLoader : public std::enable_shared_from_this<ABDownLoader> {
public:
    static inline void (*ReportError)(const AssetErrorData&) = nullptr; // set by the reporter

    explicit ABDownLoader(LoadProgressEvent progress, bool reportsErrors = true);

    Task<bool> Start(List<Shared<ResConfigItemData>> files); // once; true when all are there
    void Abort();
    void Cancel() { Abort(); }

    void Error(emErrorCode ec); // ends it
    void SetError(const HttpAnswer& answer) { Error(CodeOf(answer)); }
    emErrorCode ErrorCode() const { return errorCode; }
    bool IsFailed() const { return errorCode != emErrorCode::None; }

    List<std::string> FailedDownloadList() const;

private:
    enum State { Downloading, Failed, Complete };
    struct File {
        Shared<ResConfigItemData> entry;
        State state = Downloading;
        HttpCall call;
        int64_t kept = 0; // of an earlier try
        int64_t size = 0; // that was last reported
    };

    Task<> Fetch(std::shared_ptr<File> file);
    static emErrorCode CodeOf(const HttpAnswer& answer);
    HttpCall Send(File& file);
    static void KeepPart(const File& file, const HttpAnswer& answer); // of what broke off
    void WhenFailed(File& file, const HttpAnswer& answer, const std::string& problem);
    void ReportProgress();
    int Count(State state) const;
    int UnderWay() const; // the others wait for one of these to end

    const CancelToken run; // of the player, in which it began
    const bool reportsErrors;
    emErrorCode errorCode = emErrorCode::None;
    bool hasTryErrored = false; // some file is tried all over again
    HttpGroup transfers;
    LoadProgressEvent NowLoadProgressEvent;
    std::vector<std::shared_ptr<File>> AllDownloadList;
};

}
