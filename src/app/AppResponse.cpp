#include "app/AppResponse.h"

#include "app/LocalStorageManager.h"
#include "app/NativeBridge.h"
#include "engine/core/Base64.h"
#include "engine/core/Bytes.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"

namespace QuillbayTemplate {

FIELDS(AppResponse, Component, &AppResponse::RecesiveAppMsg, &AppResponse::ReceiveNativeAppMsg)
FIELDS(PlayerInfoResponse, Component, &PlayerInfoResponse::GetPlayerInfo)

void AppResponse::WhenCreated() { Scenes::Survive(GetNode()); }

void AppResponse::ReceiveNativeAppMsg(const std::string& message) { NativeBridge::Receive(message, true); }

// The server may want to see the log: it says so once, and that holds for later lessons, too.
static void RememberLogSwitch()
{
    LocalStorageManager& store = LocalStorageManager::instance();
    if (const Shared<LocalStoreData> stored = store.GetLocalStoreData()) {
        QuillDebug::Log("本地存储数据:" + ToJson(*stored));
        RemoteConstants::logOnOff = stored->LogSwitch;
    }
    RemoteConstants::WhenLogSwitched = Bind(&store, &LocalStorageManager::SaveLogOff);
}

void AppResponse::RecesiveAppMsg(const std::string& message)
{
    if (message == "UnloadOrvix")
        return Log::Error("先卸载当前的orvix!!!");
    const Shared<AppParams> read
        = ReadRecord<AppParams>(message, "the launch parameters"); // a wrong field costs itself
    if (!read)
        return Log::Error("参数反序列化失败！");
    AppParams& params = *read;
    LessonData& lesson = LessonData::instance();
    if (Scenes::Current() > 0) {
        // What a lesson reports belongs to the launch that opened it. Its host may renew the parameters.
        if (!params.NamesLessonOf(launched))
            return Log::Error("先卸载当前的orvix!!!");
        lesson.AppParams.encodeParams = params.encodeParams;
        return;
    }
    launched = params;

    lesson.BusinessLanguage = QuillTool::GetLanguageType(params.appId);
    lesson.AppParams = std::move(params);
    if (lesson.AppParams.courseType == CourseType::Preview)
        lesson.AppParams.questionNum = 0;
    QuillDebug::Log("语言类型: " + ToText(lesson.BusinessLanguage));
    lesson.PlatformType = 2;
    RememberLogSwitch();
    QuillDebug::Log("接收到客户端传递的数据:" + message);
    lesson.ReceiveAppDataOver = true;
}

void PlayerInfoResponse::GetPlayerInfo(const std::string& response)
{
    QuillDebug::Log("GetPlayerInfo====" + response);
    PlayInfo page;
    Bytes device;
    if (!FromJson(page, response, "the launch record"))
        return;
    if (!FromBase64(page.DeviceInfo, device))
        return QuillDebug::LogError("the launch record: DeviceInfo is no Base64");

    LessonData& lesson = LessonData::instance();
    AppParams& launch = lesson.AppParams;
    launch.encodeParams = page.EncodeParams;
    launch.questionNum = page.QNum;
    launch.questionNums = std::exchange(page.QNums, {});
    launch.appId = page.AppId;
    launch.envType = EnvType(page.Env);
    launch.serialNumber = page.LessonNum;
    launch.lessonID = std::exchange(page.LessonId, 0);
    launch.courseType = CourseType(page.CourseType);
    launch.appVersion = std::exchange(page.appVersion, {});
    launch.IsPreView = page.IsPreView == 1;
    lesson.BusinessLanguage = LessonData::Language(page.BizLanguage);
    lesson.PlatformType = 1;
    page.DeviceInfo = AsText(device);
    lesson.PlayerInfo = std::move(page);
    QuillDebug::Log(Format("appid ===={0}", lesson.PlayerInfo.AppId));
}

}
