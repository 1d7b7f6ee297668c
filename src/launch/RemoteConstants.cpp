#include "launch/RemoteConstants.h"

#include "foundation/events/KiteEventManager.h"
#include "foundation/events/QuillEventName.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"

#include <cmath>

namespace QuillbayTemplate {

FIELDS(AzureConfig, Record, address, token, key)
FIELDS(SdkGameRunConfig, Record, asynDownloadCount, downloadTimeOut, tryErrorNumber, noMicphoneJumpQuesTime,
    muteOuttime, dotOnOff, logOnOff, oneStarScore, twoStarScore, readFollowWaitForXResult, failedStarNum,
    checkReceiveVolume_zi, recSpaceTime_zi, recordMaxTime_zi, muteMaxNum_zi, checkReceiveVolume_ju, recSpaceTime_ju,
    recordMaxTime_ju, muteMaxNum_ju, wordMatchScore, speechRecOnOff, writeSimpleKeyPointsOffset, xfVoiceOnOff, azure)

template<class T>
static T Same(T value)
{
    return value;
}
template<class T>
static T Seconds(T milliseconds)
{
    return T(float(milliseconds) * 0.001f);
}
static float WholeMilliseconds(float milliseconds) { return Seconds(std::trunc(milliseconds)); }

void RemoteConstants::RemoteConfig(const Shared<SdkGameRunConfig>& config)
{
    if (!config)
        return QuillDebug::LogError("动态配置为空！");
    if (!HasInstance()) {
        KiteEventManager::Instance().RegisterEventMessage(
            QuillEventName::UnloadOrvix, Bind(&instance(), &RemoteConstants::OrvixUnload));
    }
#define TAKE(Kind, name, start, key, taken)                                                                            \
    if (config->key)                                                                                                   \
        name = taken(*config->key);
    REMOTE_SETTINGS(TAKE)
#undef TAKE
    if (config->logOnOff)
        WhenLogSwitched(logOnOff);
    xfVoiceOnOff = config->xfVoiceOnOff.value_or(true);
    QuillDebug::Log("RemoteConfig-----");
    if (config->azure) {
        QuillDebug::Log("RemoteConfig-----11111");
        azureConfig = config->azure;
    }

    std::string lines = "服务器下发的配置：\n";
#define PRINT(Kind, name, start, key, taken) lines += Format(#name ":{0},\n", name);
    REMOTE_SETTINGS(PRINT)
#undef PRINT
    const std::string score = Format("OneStarScore:{0}", OneStarScore);
    lines = Replace(lines, score + ",", score); // the one without a comma
    // Of the speech service only the address: its keys are secret.
    const std::string azure
        = azureConfig ? ToJson(Map<std::string, std::string> { { "address", azureConfig->address } }) : "null";
    QuillDebug::Log(lines
        + Format("\nwriteSimpleKeyPointsOffset:{0}\nxfVoiceOnOff:{1}\nazure:{2}", ToJson(writeSimpleKeyPointsOffset),
            xfVoiceOnOff, azure));
}

void RemoteConstants::OrvixUnload(EventParams)
{
    KiteEventManager::Instance().UnRegisterEventMessage(
        QuillEventName::UnloadOrvix, Bind(this, &RemoteConstants::OrvixUnload));
    Dispose();
}

void RemoteConstants::BeforeDestroy()
{
    QuillDebug::Log("卸载orvix,重置服务器配置到默认值！");
#define RESET(Kind, name, start, key, taken) name = start;
    REMOTE_SETTINGS(RESET)
#undef RESET
    azureConfig = nullptr;
}

static std::string LessonPages(const char* folder)
{
    return LessonData::instance().GameConfig.SdkServerConfig.cdn_release_url + folder;
}
std::string UrlConstant::EnvUrl() { return LessonPages("/teach/pro"); }
std::string UrlConstant::HomeWorkUrl() { return LessonPages("/h5"); }
const char* UrlConstant::BusinessUrl(int appId)
{
    return appId == 1 ? "base" : appId == 2 ? "advanced" : appId == 3 ? "international" : "";
}

}
