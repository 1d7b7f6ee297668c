#include "bundles/classroom/ResDownloadMgr.h"

#include "bundles/StreamStore.h"
#include "bundles/classroom/WebGLBundleMsg.h"
#include "data/ClassInData.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"
#include "server/ResDownload.h"

namespace QuillbayTemplate {

static void SetDownLoadParams(JsonText data)
{
    LessonData& lesson = LessonData::instance();
    if (data != JsonText())
        lesson.DownloadParams = std::move(data);
    else if (lesson.AppParams.courseType == CourseType::ClassIn)
        lesson.DownloadParams = { ToJson(DownloadParams()) };
    else if (lesson.AppParams.courseType == CourseType::Preview)
        lesson.DownloadParams = { "[" + ToJson(DownloadParams()) + "]" };
}

static DownloadConfig ParseDownloadConfig()
{
    DownloadConfig config;
    const std::string text = KiteResManager::Instance()->LoadConfig("Configs/downloadConfig");
    if (!text.empty()) {
        FromJson(config, text, "Configs/downloadConfig");
        QuillDebug::Log("ParseDownloadConfig==00======" + text);
    }
    QuillDebug::Log("_downloadConfigs.ConfigUrl=" + config.ConfigUrl);
    return config;
}

// Makes the lesson of it, and finds its files.
static List<Shared<ResConfig>> ReadQuestions(const DownloadConfig& config)
{
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    const char* const file = "Configs/RemoteDataConfig";
    const std::string text = resources->LoadConfig(file);
    QuillDebug::Log("remote数据-- " + text);
    const std::optional<Json> json = text.empty() ? std::nullopt : ParseJson(text, file);
    const Json* questions = json ? FindMember(*json, "questionDataResources") : nullptr;
    if (!questions || !questions->is_array())
        throw std::runtime_error("RemoteDataConfig Is null! Please check!");

    LessonData& lesson = LessonData::instance();
    List<Shared<ResConfig>> files;
    for (const Json& question : *questions) {
        const Shared<DataRemote> remote = DataRemote::GetDataRemote(question, { nullptr, file });
        if (!remote) {
            QuillDebug::LogError("A question that cannot be read is left out");
            continue;
        }
        lesson.BusinessLanguage = remote->GetBusinessLanguage();
        QuillDebug::Log(Format("语言类型：{0}", lesson.BusinessLanguage));
        const auto played = std::make_shared<ResConfig>();
        played->FileName = "Configs/JsonDataConfig.txt";
        played->FileContent = ToJson(*remote->CreateLessonJson());
        resources->RecordResource(played->FileName, played, remote);
        QuillDebug::Log("JsonDataConfig数据：" + played->FileContent);

        for (const auto& [name, wanted] : remote->GetRemoteOptionResources()) {
            const auto res = files.emplace_back(std::make_shared<ResConfig>(name, &config, ""));
            res->SceneId = remote->GetSceneInfo()->id;
            res->QuestionId = remote->GetQuestionId();
            res->sourceId = wanted.sourceId;
            res->sourceVersion = wanted.sourceVersion;
        }
    }
    lesson.AppParams.encodeParams = TextOf(*json, "encodeParams");
    List<std::string> names;
    for (const Shared<ResConfig>& file : files)
        names.push_back(file->FullFileName);
    QuillDebug::Log(Format("统计下载的总资源：Num = {0}, text = {1}", files.size(), ToJson(names)));
    return files;
}

Task<> ResDownloadMgr::StartDownload(ResProgressEvent callBack, JsonText data)
{
    SetDownLoadParams(std::move(data));
    const DownloadConfig config = ParseDownloadConfig();
    const auto description = std::make_shared<ResConfig>("Configs/RemoteDataConfig.txt", &config, "");
    if (!config.ConfigUrl.empty() && co_await ResDownload::Download(description, HttpVerb::kHttpVerbPOST)) {
        KiteResManager::Instance()->RecordResource(description->FullFileName, description);
        callBack(description, 0, 1);
    }
    SetNeedDownload(ReadQuestions(config));
    co_await DownLoadRes(callBack);
}

void ResDownloadMgr::InitData()
{
    if (const Ptr<KiteResManager> resources = KiteResManager::Instance())
        resources->ClearResConfig();
    _downLoads.clear();
}

Shared<QuillAIContainer> ResDownloadMgr::LoadConfigData()
{
    return ConfigParse::ParseJson(KiteResManager::Instance()->LoadConfig("Configs/JsonDataConfig"));
}

static bool HasPackages(const std::string& archive)
{
    const std::string folder = Files::Join(ResDownload::GetBundleDirPath(archive), archive);
    if (const std::string list = Files::Join(folder, archive + "-resConfig.json"); Files::Exists(list))
        QuillDebug::Log(Format(" ================= FileName = {0}, TxtContent = {1}", list, Files::ReadText(list)));
    return StreamStore::HasPackages(folder, archive);
}

static bool CheckHasRes(const ResConfig& config)
{
    QuillDebug::Log("CheckHasRes------" + config.FileName);
    const std::string name = config.FileName + config.FileExtension;
    const bool isArchive = config.ResType == ResConfig::FileType::zip;
    if (!isArchive && !config.FileExtension.empty() && KiteResManager::HasStreamRes(name))
        return true;
    const std::string folder = ResDownload::GetBundleDirPath(config.FileName);
    if (folder.empty()) { // it is not stored, but once in a run is enough
        const Shared<BundleData> came = WebGLBundleMsg::instance().GetBundleData(config.FileName);
        return came && ToText(came->crc) == config.sourceId;
    }
    if (!isArchive)
        return Files::Exists(Files::Join(folder, name));
    // A package that was lost makes its archive missing, even if it came in this run.
    return StreamStore::ArchiveOf(config.FileName).empty() ? Files::FolderExists(Files::Join(folder, config.FileName))
                                                           : HasPackages(config.FileName);
}

Task<> ResDownloadMgr::DownLoadRes(ResProgressEvent callBack)
{
    const List<Shared<ResConfig>> files = _downLoads;
    if (files.empty()) {
        callBack(std::make_shared<ResConfig>(), 1, 1);
        co_return;
    }
    const int count = int(files.size());
    for (int i = 0; i < count; ++i) {
        const Shared<ResConfig> file = files[i];
        if (CheckHasRes(*file)) {
            QuillDebug::Log("已下载 跳过, FullFileName：" + file->FullFileName);
        } else {
            QuillDebug::Log("需要下载, FullFileName：" + file->FullFileName);
            const bool isPackage = file->ResType == ResConfig::FileType::Assetbundle;
            if (!co_await (isPackage ? WebGLBundleMsg::instance().WebGLBundleDownload(file)
                                     : ResDownload::Download(file, HttpVerb::kHttpVerbGET)))
                continue;
            KiteResManager::Instance()->RecordResource(file);
        }
        callBack(file, i, count);
    }
    callBack(files.back(), count, count);
}

// ---- What is there

static bool HasAll(const DataSimple& question)
{
    const std::string& font = question.FontName;
    const List<std::string> files = question.GetStreamFileName();
    return HasPackages(Format("s-{0}", question.SceneId))
        && HasPackages(Format("t-{0}-{1}", question.TemplateType, question.PanelType))
        && (font.empty() || Files::Exists(Files::Join(ResDownload::GetBundleDirPath(font), font)))
        && std::all_of(files.begin(), files.end(), &KiteResManager::HasStreamRes);
}

bool ResDownloadMgr::CheckLocalNeedLoadQNum(int qId) const
{
    const std::string file = Format("{0}/{1}/Configs/JsonDataConfig.txt", Folders::Cache(), qId);
    const auto lesson = Files::Exists(file) ? ConfigParse::ParseJson(Files::ReadText(file), file) : nullptr;
    return !lesson
        || std::any_of(lesson->WorkList.begin(), lesson->WorkList.end(), [](const Shared<QuillAIBase>& entry) {
               const auto question = (entry ? entry->Data : nullptr).As<DataSimple>();
               return question && !HasAll(*question);
           });
}

}
