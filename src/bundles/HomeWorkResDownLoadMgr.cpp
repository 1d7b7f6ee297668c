#include "bundles/HomeWorkResDownLoadMgr.h"

#include "bundles/StreamStore.h"
#include "data/RemoteLesson.h"
#include "data/ResourceNames.h"
#include "engine/net/Http.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "launch/SDKReportData.h"
#include "launch/TaskCancelManager.h"
#include "resources/KiteResManager.h"
#include "server/ArrivedFile.h"
#include "server/ResDownload.h"
#include "server/ServerUrlManager.h"

#include <set>

namespace QuillbayTemplate {

FIELDS(HomeDownloadParams, Record, appId, lessonNo, lessonId, questionIds, preTempId, platformType, sdkVersion,
    encodeParams, studentUserId, model, courseType, apiVersion)
FIELDS(HomeWorkResDownLoadMgr, Object)
FIELDS(HomeWorkPreResDownLoadMgr, HomeWorkResDownLoadMgr)
ALSO_NAMED(HomeWorkPreResDownLoadMgr, EvaluationResDownLoadMgr)

HomeDownloadParams::HomeDownloadParams()
    : appId(Launch().appId), lessonNo(Launch().serialNumber), lessonId(Launch().lessonID),
      platformType(LessonData::instance().PlatformType), sdkVersion(LessonData::instance().GameConfig.Version),
      encodeParams(Launch().encodeParams), studentUserId(Launch().studentUserId), model(DeviceInfo().deviceModel),
      courseType(int(Launch().courseType))
{
    if (const std::string& key = LessonData::instance().PlayerInfo.RedisKey; !key.empty())
        preTempId = key;
    for (const std::string& number : Split(Launch().questionNums, ",")) {
        if (!number.empty() && !ParseNumber(number, questionIds.emplace_back()))
            throw std::invalid_argument("no number of a question: " + number);
    }
}

// ---- The document

std::string HomeWorkResDownLoadMgr::DownloadConfigsUrl() const { return ServerUrlManager::HomeWorkDataUrl(); }

std::string EvaluationDownLoadConfig::GetBaseUrl()
{
    const SDKServerConfig& servers = LessonData::instance().GameConfig.SdkServerConfig;
    return Launch().envType == EnvType::Release ? servers.down_release_url
        : Launch().envType == EnvType::Stage    ? servers.down_stage_url
                                                : servers.down_develop_url;
}

Task<bool> HomeWorkResDownLoadMgr::StartDownLoadConfig(ResProgressEvent callBack)
{
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    resources->ClearResConfig();
    _downLoads.clear();

    const auto document = std::make_shared<ResConfig>("RemoteDataConfig.txt", DownloadConfigsUrl(), "");
    bool isThere = false;
    if (!document->Url.empty()) {
        document->DownloadParams = { ToJson(HomeDownloadParams()) };
        QuillDebug::Log("请求参数:" + document->DownloadParams.text);
        isThere = co_await HomeWorkResDownload::Download(document, HttpVerb::kHttpVerbPOST)
            && RemoteDataMgr::instance().SetDataConfig(document->FileContent);
    }
    if (!isThere) {
        QuillDebug::LogWarning("加载配置失败");
        co_return false;
    }
    resources->RecordResource(document->FileName, document);
    callBack(document, 0, 1);
    co_return true;
}

void HomeWorkResDownLoadMgr::CreateAllLessonData()
{
    RemoteDataMgr& remote = RemoteDataMgr::instance();
    QuillDebug::Log("remote数据-- " + remote.RemoteJsonConfig);
    AppParams& launch = LessonData::instance().AppParams;
    ParseValue(remote.GetText("appId"), launch.appId);
    if (int courseType; ParseValue(remote.GetText("courseType"), courseType))
        launch.courseType = CourseType(courseType);
    if (launch.courseType == CourseType::Preview) // it always begins anew
        launch.questionNum = 0;

    const auto lesson = std::make_shared<ResConfig>();
    lesson->FileName = "Configs/JsonDataConfig.txt";
    lesson->FileContent = ToJson(*remote.GetQuillAiContainer());
    QuillDebug::Log("jsondataconfig数据-- " + lesson->FileContent);
    KiteResManager::Instance()->RecordResource(lesson->FileName, lesson);
}

// ---- What is missing

static void TellServer(const std::string& address, const std::string& problem)
{
    if (HomeWorkResDownLoadMgr::ReportError)
        HomeWorkResDownLoadMgr::ReportError(address, problem);
}

Task<List<BuildResConfigItemData>> HomeWorkResDownLoadMgr::GetAllRemoteResConfigs()
{
    List<std::pair<std::string, HttpCall>> calls;
    const auto askFor = [&calls](const auto& bundles) {
        for (const auto& bundle : bundles) {
            if (bundle->sourceName.find("-ResourceConfig") != std::string::npos)
                calls.emplace_back(bundle->sourceUrl, Http::Get(bundle->sourceUrl));
        }
    };
    askFor(RemoteDataMgr::instance().sceneBundles);
    const size_t ofScenes = calls.size();
    askFor(RemoteDataMgr::instance().templateTypeBundles);
    if (!ofScenes && !RemoteDataMgr::instance().sceneBundles.empty())
        QuillDebug::LogWarning("返回的主题配置名字差找不到。");
    if (calls.size() == ofScenes && !RemoteDataMgr::instance().templateTypeBundles.empty())
        QuillDebug::LogWarning("返回的模板配置名字差找不到。");
    QuillDebug::Log(Format("需要请求的配置数量--{0}", calls.size()));

    List<BuildResConfigItemData> all;
    for (const auto& [address, call] : calls) {
        const auto answer = co_await call.Answered(TaskCancelManager::instance().Ct());
        if (answer->IsNetworkError() || answer->IsHttpError()) {
            QuillDebug::LogError("download error:" + answer->error);
            TellServer(address, answer->error);
        } else if (const auto list = ReadRecord<BuildResConfigData>(answer->Text(), "the server's list")) {
            all.insert(all.end(), list->BundleResDatas.begin(), list->BundleResDatas.end());
        }
    }
    co_return all;
}

template<class Bundle>
static void AddBundle(Map<std::string, TempResData>& files, const Bundle& bundle)
{
    if (bundle.sourceName.find(".json") != std::string::npos || files.Contains(bundle.sourceName))
        return;
    TempResData& file = files[bundle.sourceName];
    file.url = bundle.sourceUrl;
    file.sourceId = bundle.sourceId;
    file.sourceVersion = bundle.sourceVersion;
}

// By name: those of the questions and of the page before them, then the packages and the fonts.
static Map<std::string, TempResData> AllFiles()
{
    const RemoteDataMgr& remote = RemoteDataMgr::instance();
    Map<std::string, TempResData> files;
    for (const Shared<QuestionRemoteBaseData>& question : remote.GetQuestions()) {
        for (const auto& [name, file] : question ? question->GetNeedDownLoadRes() : Map<std::string, TempResData>())
            files[name] = file;
    }
    if (const Shared<GuidePageConfig>& guide = remote.guidePageConfig) {
        for (const std::string& name : ResourceNames::Filled({ guide->bgImgUrl, guide->playAudioUrl }))
            files[name].url = name;
    }
    for (const Shared<SceneBundleData>& bundle : remote.sceneBundles)
        AddBundle(files, *bundle);
    for (const Shared<TemplateTypeBundleData>& bundle : remote.templateTypeBundles)
        AddBundle(files, *bundle);
    for (const auto& [language, font] : remote.fontBundles) {
        if (font)
            AddBundle(files, *font);
    }
    return files;
}

Map<std::string, TempResData> HomeWorkResDownLoadMgr::GetNeedDownLoadRes(
    const List<Shared<QuillAIContainer>>& containers)
{
    Map<std::string, TempResData> files;
    for (const Shared<QuillAIContainer>& container : containers) {
        for (const Shared<QuillAIBase>& entry : container->WorkList) {
            for (const std::string& address : entry && entry->Data ? entry->Data->GetAllFile() : List<std::string>())
                files[address].url = address;
        }
    }
    return files;
}

List<Shared<ResConfig>> HomeWorkResDownLoadMgr::GetNeedDownLoad(const List<BuildResConfigItemData>& remoteConfigs)
{
    Map<std::string, std::string> versions;
    for (const BuildResConfigItemData& file : remoteConfigs) {
        if (!versions.Contains(file.ResName))
            versions[file.ResName] = file.SourceID;
    }
    _downLoads.clear();
    std::set<std::string> addresses;
    for (const auto& [name, file] : AllFiles()) {
        if (StreamStore::Has(name, file.sourceId, versions) || !addresses.insert(file.url).second)
            continue;
        const auto missing = _downLoads.emplace_back(std::make_shared<ResConfig>(name, file.url, ""));
        missing->sourceId = file.sourceId;
        missing->sourceVersion = file.sourceVersion;
    }
    // Archives first: they take the longest.
    std::sort(_downLoads.begin(), _downLoads.end(),
        [](const auto& a, const auto& b) { return a->FileExtension > b->FileExtension; });
    QuillDebug::Log(Format("检测后需要下载的资源数量--- {0}", _downLoads.size()));
    return _downLoads;
}

// ---- Fetching it

// Until a file has its own place. Each has another one, since a download that was given up may still be unpacking.
static std::string NextPlace()
{
    static int number = 0;
    return Files::Unfinished(Format("{0}/AssetBundle/{1}", Folders::Data(), ++number));
}

static Task<bool> Fetch(Shared<ResConfig> res, HttpCall call, std::string arrived)
{
    const auto answer = co_await call.Answered(TaskCancelManager::instance().Ct());
    if (answer->failure == HttpFailure::Disk) // nor would the others find room
        throw std::runtime_error(answer->error);
    std::string problem = ArrivedFile::ProblemWith(*answer, arrived);
    if (answer->IsHttpError())
        problem += " " + ToText(answer->status);
    if (problem.empty() && co_await StreamStore::DownLoadOver(res, arrived))
        co_return true;
    Files::Delete(arrived);
    res->downloadinfo = Format("download error:{0},url:{1}", problem.empty() ? "it cannot be used" : problem, res->Url);
    if (answer->failure != HttpFailure::Aborted)
        QuillDebug::LogError(res->downloadinfo);
    co_return false;
}

// What does not come is tried again after the others.
Task<> HomeWorkResDownLoadMgr::DownLoadRes(ResProgressEvent callBack)
{
    List<Shared<ResConfig>> missing = _downLoads;
    if (missing.empty())
        co_return;
    const Shared<ResConfig> last = missing.back();
    const int count = int(missing.size());
    int done = 0;
    HttpGroup transfers(RemoteConstants::asynDownloadCount);
    for (int pass = 0; !missing.empty() && pass <= std::max(RemoteConstants::tryErrorNumber, 0); ++pass) {
        const List<Shared<ResConfig>> files = std::exchange(missing, {});
        std::vector<Task<bool>> fetches;
        for (const Shared<ResConfig>& file : files) {
            const std::string arrived = NextPlace();
            fetches.push_back(Fetch(file, transfers.Send({ .url = file->Url, .file = arrived }), arrived));
        }
        for (size_t i = 0; i < files.size(); ++i) {
            if (co_await fetches[i])
                callBack(files[i], done++, count);
            else
                missing.push_back(files[i]);
        }
    }
    for (const Shared<ResConfig>& file : missing)
        TellServer(file->Url, file->downloadinfo);
    callBack(last, count, count);
}

Task<bool> HomeWorkResDownLoadMgr::MakeLesson(ResProgressEvent callBack, std::string colon)
{
    std::string step = "下载资源出错";
    try {
        co_await DownLoadRes(callBack);
        step = "生成课程配置失败";
        CreateAllLessonData();
        co_return true;
    } catch (const std::exception& problem) {
        QuillDebug::LogError(step + colon + problem.what());
    }
    co_return false;
}

Task<bool> HomeWorkResDownLoadMgr::StartDownLoadRes(ResProgressEvent callBack) { return MakeLesson(callBack, ":"); }

Task<bool> HomeWorkResDownLoadMgr::StartDownload(ResProgressEvent callBack)
{
    QuillDebug::Log(" >>>> 开始下载资源：");
    const char* step = "请求配置或者解析配置失败---";
    try {
        if (!co_await StartDownLoadConfig(callBack))
            co_return false;
        step = "获取需要下载的列表失败---";
        GetNeedDownLoad({});
    } catch (const std::exception& problem) {
        QuillDebug::LogError(step + std::string(problem.what()));
        co_return false;
    }
    co_return co_await MakeLesson(callBack, "---");
}
}
