#include "bundles/SDKStreamABDownload.h"

#include "bundles/StreamStore.h"
#include "data/GameData.h"
#include "data/LessonConfig.h"
#include "data/RemoteLesson.h"
#include "engine/net/Address.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"
#include "server/DiskSpace.h"

namespace QuillbayTemplate::SDKStreamABDownload {

static bool CheckDiskEnough(const List<Shared<ResConfig>>& missing, const List<BuildResConfigItemData>& remoteConfigs)
{
    Map<std::string, int64_t> sizes;
    for (const BuildResConfigItemData& file : remoteConfigs) { // an archive is as large as its packages
        const std::string archive = StreamStore::ArchiveOf(file.ResName);
        sizes[archive.empty() ? file.ResName : archive] += file.Size;
    }
    int64_t sum = 0;
    for (const Shared<ResConfig>& file : missing)
        sum += sizes.ValueOr(file->FileName);
    return !sum || DiskSpace::CheckFreeDiskSpaceEnough(sum);
}

static void GetFileName(const std::string& url, List<std::string>& dataList)
{
    const std::string name = FileNameOf(url);
    if (!name.empty() && !dataList.Contains(name))
        dataList.push_back(name);
}

// Of the entry alone: a text stays, even if one of the questions inside it has lost a picture.
static List<std::string> GetStreamResErrorList(const DataSimple& question)
{
    List<std::string> names;
    for (const std::string& url :
        { question.QuestionSound, question.QuestionImage, question.IntroduceSound, question.EndAudioName })
        GetFileName(url, names);
    for (const Shared<OptionData>& option : question.GetOptionList()) {
        if (option->AudioName.find_first_of("*&") == std::string::npos) // else it is no file
            GetFileName(option->AudioName, names);
        for (const std::string& picture : Split(option->PicName, "|"))
            GetFileName(picture, names);
    }
    std::erase_if(names, &StreamStore::CheckStreamResHave);
    return names;
}

static bool HasAll(const QuillAIBase& entry, const DataSimple& kind, const DataSimple& question)
{
    List<std::string> missing = GetStreamResErrorList(question);
    for (std::string& name : missing) {
        if (StreamStore::FileFor(name).empty())
            name += ": neither .mp3 nor .png";
    }
    for (const std::string& archive :
        { Format("s-{0}", entry.SceneId), Format("t-{0}-{1}", kind.TemplateType, kind.PanelType) }) {
        if (!StreamStore::CheckHaveThisBundle(archive))
            missing.push_back(archive + ".zip");
    }
    for (const std::string& name : missing)
        QuillDebug::LogWarning("没有加载到需要的流数据--  " + name);
    if (missing.empty())
        return true;
    QuillDebug::LogError(ToText(question.QId) + "本地资源不存在，没有下载或者下载失败！");
    return false;
}

// Without data it can't be played, and what is no simple question or game brings its files itself.
static bool CanBePlayed(const Shared<QuillAIBase>& entry)
{
    if (!entry || !entry->Data) {
        QuillDebug::LogError("解析数据错误");
        return false;
    }
    if (const auto question = entry->Data.As<DataSimple>())
        return HasAll(*entry, *question, *question);
    const auto game = entry->Data.As<DataGameBase>();
    return !game || std::all_of(game->QuestionList.begin(), game->QuestionList.end(), [&](const auto& question) {
        return HasAll(*entry, *game->GetSimpleData(0), *question);
    });
}

static bool CheckCourseNeedRes()
{
    const auto lesson = ConfigParse::ParseJson(KiteResManager::Instance()->LoadConfig("Configs/JsonDataConfig"));
    if (!lesson)
        return false;
    List<int64_t> skipped;
    for (const Shared<QuestionRemoteBaseData>& question : RemoteDataMgr::instance().GetQuestions()) {
        if (question && question->GetRealData(0).empty()) // of a kind that only newer players know
            skipped.push_back(question->questionId);
    }
    size_t problems = skipped.size();
    problems += std::erase_if(lesson->WorkList, [&skipped](const Shared<QuillAIBase>& entry) {
        if (CanBePlayed(entry))
            return false;
        if (const auto question = entry && entry->Data ? entry->Data->GetSimpleData(0) : nullptr)
            skipped.push_back(question->QId);
        return true;
    });
    if (problems) {
        QuillDebug::LogWarning(Format("有问题资源数量---  {0}", problems));
        if (ReportSkipped)
            ReportSkipped(skipped);
        if (const auto record = KiteResManager::GetResource("Configs/JsonDataConfig.txt")) {
            record->FileContent = ToJson(*lesson);
            QuillDebug::Log("重新更新正确的课程");
        }
    }
    return !lesson->WorkList.empty();
}

void LeaveOut(const QuillAIContainer& group)
{
    for (const Shared<QuillAIBase>& entry : group.WorkList) {
        if (!entry->Data->LogicClassName.empty() && !CanBePlayed(entry))
            entry->Data->LogicClassName.clear();
    }
}

Task<ClassErrorStatus> StartDownload(ResProgressEvent callBack)
{
    const Ptr<HomeWorkResDownLoadMgr> pipeline = HomeWorkResDownLoadMgr::Instance();
    QuillDebug::Log("获取远程资源配置数据");
    const List<BuildResConfigItemData> remoteConfigs = co_await pipeline->GetAllRemoteResConfigs();
    if (!CheckDiskEnough(pipeline->GetNeedDownLoad(remoteConfigs), remoteConfigs)) {
        QuillDebug::LogError("存储空间不足");
        co_return ClassErrorStatus::ERR_TIP_SPACE_NOTENOUGH;
    }
    QuillDebug::Log("开始下载资源");
    if (!co_await pipeline->StartDownLoadRes(callBack)) {
        QuillDebug::LogError("资源下载失败！");
        co_return ClassErrorStatus::ERR_TIP_DOWNLOAD_ASSET_FAIL;
    }
    if (!CheckCourseNeedRes()) {
        QuillDebug::LogError("有资源存在问题，无法进课！");
        co_return ClassErrorStatus::ERR_TIP_DOWNLOAD_ASSET_FAIL;
    }
    co_return ClassErrorStatus::SUCCESS;
}

}
