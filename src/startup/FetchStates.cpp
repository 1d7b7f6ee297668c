/*
 * Brings the patch and the offline speech tool up to what the lesson data names, then puts to use
 * what is on the device. A record with the source id is written only after a successful fetch, so
 * a failed one is tried again at a later start. A failed fetch does not stop the start-up; too
 * little space for the speech tool does make its step return false.
 */
#include "data/ResLessonData.h"
#include "launch/RemoteConstants.h"
#include "screens/dialogs/Toasts.h"
#include "server/DiskSpace.h"
#include "speech/SpeechRecoUtils.h"
#include "speech/XVoice.h"
#include "startup/PatchUtils.h"
#include "startup/StartupStates.h"

// Files that the lesson's answer names beside the lesson. Each is fetched when the one on the device has another id.
namespace QuillbayTemplate {

// Picks the same item from one of two records, by pointers to members: the packaged data for a
// preset bundle, the remote data otherwise. Null when that record is missing or names no such
// item, which both callers take as nothing to fetch.
template<class T>
static Shared<T> Named(Shared<T> ResLessonData::* packaged, Shared<T> HomeRemoteData::* streamed)
{
    const LessonData& lesson = LessonData::instance();
    if (lesson.CurrentClassType == ClassType::PresetBundle)
        return lesson.ResLessonData ? (*lesson.ResLessonData).*packaged : nullptr;
    return lesson.RemoteLessonData ? (*lesson.RemoteLessonData).*streamed : nullptr;
}

// ---- The patch

static void Print(const std::string& con) { QuillDebug::Log("Hotfix:" + con); }

Task<bool> LoadPatchState::Run()
{
    const Shared<CPatchData> patch = Named(&ResLessonData::CPatchData, &HomeRemoteData::CPatchData);
    // Returns before the loading below, so a patch left on the device is not loaded when the
    // lesson names none.
    if (!patch || !patch->hasPatch) {
        Print("当前版本不存在补丁文件");
        co_return true;
    }
    const std::string version = LessonData::instance().GameConfig.Version;
    const auto stored = QuillTool::ReadConfig<PatchConfigData>(PatchUtils::PatchConfigLocalPath(version));
    if (stored && stored->sourceId == patch->sourceId) {
        QuillDebug::LogNet(
            Format("本地补丁：{0},服务器补丁：{1} 补丁文件无修改，无需下载！", stored->sourceId, patch->sourceId));
    } else {
        QuillDebug::LogNet(stored ? "补丁文件有修改，需要下载新补丁！" : "本地没有下载过补丁文件，需要下载补丁文件！");
        ShowStatus(LMap::DOWNLOAD_CONFIG);
        const Shared<ResConfigItemData> item = QuillTool::ConverDownData(*patch);
        item->LocalStorePath = PatchUtils::PatchLocalDir(version);
        item->UnComparess = false;
        if (co_await Fetch(item, false)) {
            Print("下载成功，生成本地补丁配置！");
            PatchConfigData config;
            config.sourceId = patch->sourceId;
            // The next start compares with this record. Written before the fetch had succeeded, it
            // would make a missing patch look up to date.
            QuillTool::WriteConfig(config, PatchUtils::PatchConfigLocalPath(version));
        } else {
            QuillDebug::LogNet("补丁文件下载失败！");
        }
    }
    // Also reached when the fetch failed or was not needed: whatever patch is found for this
    // version is loaded then.
    if (PatchUtils::HasPatch(version)) {
        ShowStatus(LMap::LOAD_CONFIG);
        if (PatchUtils::LoadLocalPatch(version))
            QuillDebug::LogNet("补丁加载完成，补丁路径：" + PatchUtils::PatchLocalPath(version));
    }
    co_return true;
}

// ---- The offline speech tool

Task<bool> LoadSpeechSdkState::Run()
{
    const Shared<SpeechRecData> tool = Named(&ResLessonData::SpeechRecData, &HomeRemoteData::SpeechRecData);
    // OffLineResourcePath keeps the value it had, as set by MoveStreamingAssetState for the tool
    // the player carries.
    if (!tool || !XVoice::UseXsRemoteConfig) {
        QuillDebug::LogNet("不需要下载离线语音识别工具!");
        co_return true;
    }
    const Shared<SpeechRecConfigData> stored = SpeechRecoUtils::ReadConfig();
    if (stored && stored->sourceId == tool->sourceId) {
        // The space is checked only when a fetch is due, so a full device can still use a tool
        // with the right id.
        QuillDebug::Log("下发和已存在的工具的版本号一致，无需下载离线语音识别工具!");
    } else if (!DiskSpace::CheckFreeDiskSpaceEnough(tool->size)) {
        showToast(label(LMap::ERR_TIP_SPACE_NOTENOUGH));
        // The one way out with false. The path below is not set again.
        co_return false;
    } else {
        QuillDebug::Log("需要更新离线语音识别工具!");
        ShowStatus(LMap::DOWNLOAD_OFFLINE_PACKAGE);
        const Shared<ResConfigItemData> item = QuillTool::ConverDownData(*tool);
        item->LocalStorePath = SpeechRecoUtils::LocalStorePath();
        item->UnComparess = false; // the speech service takes it as it is
        if (co_await Fetch(item, true)) {
            QuillDebug::Log("离线语音识别工具下载完成，生成配置！");
            SpeechRecConfigData config;
            config.sourceId = tool->sourceId;
            config.fileName = tool->fileName;
            // CheckSpeechTool reads this at a later start and deletes a tool made for another
            // language.
            config.langType = int(LessonData::instance().BusinessLanguage);
            QuillTool::WriteConfig(config, SpeechRecoUtils::ConfigLocalPath());
        } else {
            QuillDebug::LogNet("离线语音识别工具下载失败！");
            // The start-up goes on without the new tool, with xfVoiceOnOff set instead.
            RemoteConstants::xfVoiceOnOff = true;
        }
    }
    // Asked for again, since the fetch may have changed the files. An empty path sets the switch
    // too, even if the ids matched or the fetch went well.
    XVoice::OffLineResourcePath = SpeechRecoUtils::SpeechSDKPath();
    if (XVoice::OffLineResourcePath.empty())
        RemoteConstants::xfVoiceOnOff = true;
    QuillDebug::LogNet("离线评测工具sdk目录：" + XVoice::OffLineResourcePath);
    co_return true;
}

}
