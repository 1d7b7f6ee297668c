#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Task.h"
#include "server/ResConfig.h"
#include "server/ResConfigData.h"

namespace QuillbayTemplate {

struct QuillAIContainer;
struct TempResData;

// The file that was dealt with, its index, and how many there are; the last call has the index past the end.
using ResProgressEvent = Callback<void(Shared<ResConfig> item, int index, int count)>;

// What the lesson is asked for with.
struct HomeDownloadParams : Record {
    HAS_FIELDS
    int appId = 0, lessonNo = 0, lessonId = 0;
    List<int64_t> questionIds;
    std::optional<std::string> preTempId;
    int platformType = 0;
    std::string sdkVersion, encodeParams;
    int64_t studentUserId = 0;
    std::string model; // of the device
    int courseType = 0, apiVersion = 2;

    HomeDownloadParams(); // of this launch; throws when a question's number is none
};

// Brings a streamed lesson onto the device: first its document, then the files that are missing, and at last the lesson
// as it is played, under "Configs/JsonDataConfig". All files are asked for at once; one that does not come, however
// often it is tried, is left out.
class HomeWorkResDownLoadMgr : public Object {
    HAS_FIELDS
public:
    static Ptr<HomeWorkResDownLoadMgr> Instance() { return instance; }
    static void Install(Own<HomeWorkResDownLoadMgr> pipeline) { instance = std::move(pipeline); }

    static inline void (*ReportError)(const std::string& address, const std::string& message) = nullptr; // the server's

    // False without an address of the content server, too. Then RemoteDataMgr has the document.
    Task<bool> StartDownLoadConfig(ResProgressEvent callBack);
    Task<bool> StartDownload(ResProgressEvent callBack); // all of it, whatever room the disk has

    Task<List<BuildResConfigItemData>> GetAllRemoteResConfigs(); // what the server has of packages
    List<Shared<ResConfig>> GetNeedDownLoad(const List<BuildResConfigItemData>& remoteConfigs);
    Task<bool> StartDownLoadRes(ResProgressEvent callBack); // what GetNeedDownLoad found

    static Map<std::string, TempResData> GetNeedDownLoadRes(const List<Shared<QuillAIContainer>>& containers);

protected:
    virtual std::string DownloadConfigsUrl() const; // without one, no lesson comes

private:
    Task<> DownLoadRes(ResProgressEvent callBack);
    void CreateAllLessonData();
    // The last steps of both downloads. The colon is for log lines.
    Task<bool> MakeLesson(ResProgressEvent callBack, std::string colon);

    List<Shared<ResConfig>> _downLoads;

    static inline Own<HomeWorkResDownLoadMgr> instance;
};

// Lessons of other kinds come as packages: there is no address to ask for these.
class HomeWorkPreResDownLoadMgr : public HomeWorkResDownLoadMgr {
    HAS_FIELDS
protected:
    std::string DownloadConfigsUrl() const override { return {}; }
};

// Where what belongs to an evaluation is asked for.
struct EvaluationDownLoadConfig {
    static constexpr const char* GetConfigUrl = "/contentManager/evaluation/data/query";
    static std::string GetBaseUrl();
    std::string ConfigUrl = GetBaseUrl() + GetConfigUrl;
};
}
