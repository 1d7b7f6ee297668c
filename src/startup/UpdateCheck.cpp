#include "startup/UpdateCheck.h"

#include "foundation/events/KiteEventName.h"
#include "screens/stack/EventParams.h"
#include "server/ServerUrlManager.h"
#include "startup/StartupStates.h"

namespace QuillbayTemplate {

FIELDS(CUReqData, BaseRequestData, appId, platformType, sdkVersion, encodeParams)
FIELDS(CUResData, BaseResponseData, isUpdate, message, iosUpdateUrl, androidUpdateUrl)

CUReqData::CUReqData()
{
    const LessonData& lesson = LessonData::instance();
    appId = lesson.AppParams.appId;
    platformType = lesson.PlatformType;
    sdkVersion = lesson.GameConfig.Version;
    encodeParams = lesson.AppParams.encodeParams;
}

Task<bool> CheckUpdateSdkState::Run()
{
    ShowStatus(LMap::CHECK_VERSION);
    const Shared<CUResData> answer = co_await ABHttpManager::POSTRequest<CUResData>(
        ServerUrlManager::ReqCheckUpdateUrl(), std::make_shared<CUReqData>());
    if (answer && answer->isUpdate) {
        ShowNoStatus();
        Send(KiteEventName::OpenUpGradePanel, std::make_shared<OpenUpGradeEvent>(answer));
        co_return false;
    }
    QuillDebug::LogNet("不需要更新，走正常流程！");
    co_return true;
}

}
