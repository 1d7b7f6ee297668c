#include "bundles/classroom/LoadingWebGLABMgr.h"

#include "bundles/WebGLAssetBundleLoader.h"
#include "bundles/classroom/ResDownloadMgr.h"
#include "bundles/classroom/WebGLBundleMsg.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "launch/JsBridge.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(LoadingWebGLABMgr, Component, LoadUi)

std::string LoadingWebGLABMgr::BundleFullLocalPath()
{
    const AppParams& launch = Launch();
    return Format("{0}/{1}/AppID{2}/Lesson{3}{4}", Folders::Cache(), launch.courseType, launch.appId,
        launch.serialNumber, launch.courseType == CourseType::ClassIn ? Format("/{0}", launch.questionNum) : "");
}

void LoadingWebGLABMgr::Init()
{
    QuillDebug::Log("LoadingWebGLABMgr Init------------");
    WebGLAssetBundleLoader::instance().OrvixUnload();
    if (const Ptr<KiteResManager> resources = KiteResManager::Instance())
        resources->ClearResConfig();
    WebGLBundleMsg::instance().ClearBundleData();
    SoundManager::Instance().ClearPool();
}

void LoadingWebGLABMgr::ReadGameConfig()
{
    QuillDebug::Log("ReadGameConfig ------- 0000 ");
    LessonData& lesson = LessonData::instance();
    if (lesson.GameConfigData)
        return QuillDebug::Log("GameConfig 已经加载过了，不重复加载！");
    QuillDebug::Log("一、下载 GameConfig ------------- ReadGameConfig 8888");
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    if (!resources)
        return QuillDebug::LogError("KiteResManager.Instance == null 无法加载 GameConfig");
    const std::string text = resources->LoadConfig(LessonConst::GameconfigName);
    if (text.empty())
        return QuillDebug::LogError("GameConfig下载失败！内容为空字符串");
    if (GameConfig read; FromJson(read, text, LessonConst::GameconfigName))
        lesson.GameConfig = lesson.GameConfigData.emplace(std::move(read));
}

static void TellThatItOpens() { Send(QuillEventName::OrvixCanOpen, std::make_shared<BaseEventParams>()); }

static bool LacksFiles(int qNum) { return ResDownloadMgr::instance().CheckLocalNeedLoadQNum(qNum); }

Task<> LoadingWebGLABMgr::Fetch(int qNum)
{
    Download(qNum);
    co_await Until([this, qNum] { return !queue.Contains(qNum); });
}

Task<> LoadingWebGLABMgr::DownLoadAbs(List<int> questionNums, Action callBack)
{
    QuillDebug::Log("DownLoadAbs 下载-----0000");
    TellThatItOpens();
    for (int qNum : questionNums) {
        if (!LacksFiles(qNum))
            continue;
        QuillDebug::Log("DownLoadAbs 下载-----1111");
        co_await Fetch(qNum);
    }
    QuillDebug::Log("DownLoadAbs 下载-----2222");
    if (LoadUi)
        LoadUi->HideUI();
    callBack();
}

Task<> LoadingWebGLABMgr::DownloadAb(int qNum, Action callBack)
{
    QuillDebug::Log("DownLoadAb JumpToQId-----0000");
    if (LacksFiles(qNum)) {
        QuillDebug::Log("DownLoadAb JumpToQId-----1111");
        QuillDebug::Log("DownloadAb JumpToQId -----2222");
        TellThatItOpens();
        co_await Fetch(qNum);
    }
    if (!LacksFiles(qNum))
        WebGLAssetBundleLoader::instance().LoadAllBundle(qNum);
    callBack();
}

Task<> LoadingWebGLABMgr::Download(int qNum)
{
    if (DownLoading && !queue.empty() && queue[0] == qNum)
        co_return;
    if (queue.empty())
        QuillDebug::Log(Format("当前队列里没有排队的 直接放到最后一个, qNum = {0}", qNum));
    else if (!queue.Contains(qNum))
        QuillDebug::Log(Format("当前下载队列没有这个qid所以吧 这个优先下载 qNum = {0}", qNum));
    queue.Remove(qNum);
    queue.insert(queue.begin() + (queue.empty() ? 0 : 1), qNum);
    if (DownLoading)
        co_return;
    DownLoading = true;
    while (!queue.empty())
        co_await DownloadFirst();
    DownLoading = false;
}

// One that the server does not have must not hold up the others.
Task<> LoadingWebGLABMgr::DownloadFirst()
{
    const int qNum = queue[0];
    const ClassInfo& room = LessonData::instance().ClassLiveMessage.CurClassInfo;
    QuillDebug::Log(Format("开始下载课程-- {0}, 教室ID:{1}, 用户ID:{2}", qNum, room.classId, room.user.userId));
    const DownloadParams params(
        qNum, 1, Launch().appVersion, LessonData::instance().PlayerInfo.RedisKey, room.classId, room.user.userId);
    try {
        co_await ResDownloadMgr::instance().StartDownload(
            On(this, [this, qNum](Shared<ResConfig>, int index, int count) { ShowProgress(qNum, index, count); }),
            { ToJson(params) });
    } catch (const std::exception& problem) {
        QuillDebug::LogError(Format("{0}: {1}", qNum, problem.what()));
    }
    KiteResManager::Forget("Configs/RemoteDataConfig.txt"); // the next question has another one
    QuillDebug::Log(Format("下载完课程-- {0}", qNum));
    queue.Remove(qNum);
}

void LoadingWebGLABMgr::ShowProgress(int qNum, int index, int count)
{
    if (!LoadUi || qNum != LessonData::instance().ClassLiveMessage.NowJumpQNum)
        return;
    const float progress = std::min(0.9999f, float(index) / float(count));
    QuillDebug::Log(Format("题号：{0}-loading_{1}%", qNum, PrintFixed(progress * 100, 2)));
    LoadUi->SetProgress(progress);
    JsBridge::AssetsBundleUpdate(progress);
}

}
