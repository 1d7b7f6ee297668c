#include "startup/InClassErrorManager.h"

#include "bundles/ABUtils.h"
#include "bundles/SDKABDownload.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"
#include "resources/LangManager.h"
#include "screens/dialogs/LessonPages.h"
#include "screens/dialogs/Toasts.h"
#include "screens/stack/UIHelp.h"
#include "startup/LoadingUI.h"
#include "startup/PatchUtils.h"
#include "startup/TotalFlowMag.h"

namespace QuillbayTemplate {

void InClassErrorManager::Init()
{
    KiteEventManager::Instance().RegisterEventMessage(
        KiteEventName::InClassError, Bind(this, &InClassErrorManager::InClassErrorHand));
    KiteEventManager::Instance().RegisterEventMessage(
        QuillEventName::UnloadOrvix, Bind(this, &InClassErrorManager::OrvixUnload));
}

void InClassErrorManager::OrvixUnload(EventParams)
{
    HasEnter = false;
    KiteEventManager::Instance().UnRegisterEventMessage(
        KiteEventName::InClassError, Bind(this, &InClassErrorManager::InClassErrorHand));
    KiteEventManager::Instance().UnRegisterEventMessage(
        QuillEventName::UnloadOrvix, Bind(this, &InClassErrorManager::OrvixUnload));
}

void InClassErrorManager::InClassErrorHand(EventParams)
{
    LessonData& lesson = LessonData::instance();
    const ClassErrorStatus status = lesson.CurrentStatus;
    const bool downloaded = ABUtils::HasDownloaded(lesson.CourseName());
    QuillDebug::LogErrorNet(Format("正常进课失败,检查是否有下载过资源:{0},status:{1}", downloaded, status));
    // In the class already: then it is the stored copy that cannot be played.
    const bool isInClass = TotalFlowMag::instance().IsInClass();
    if (std::exchange(HasEnter, true) && !isInClass)
        return QuillDebug::LogError("已经收到过进课失败的消息，不重复处理！");

    if (isInClass || !downloaded || lesson.CurrentClassType != ClassType::PresetBundle) {
        ShowToast(status);
        const AppParams& launch = lesson.AppParams;
        if (launch.courseType == CourseType::Homework) {
            CommonUtils::OpenDownLoadResFailedDialog(
                launch.appId, launch.serialNumber, launch.encodeParams, launch.questionNum);
        }
        return;
    }
    if (status <= ClassErrorStatus::SUCCESS)
        return;
    SDKABDownload::RegisterLocalResData();
    if (status == ClassErrorStatus::ERR_TIP_LESSON_DATA_FAIL) // it came before the patch could
        PatchUtils::LoadLocalPatch(lesson.GameConfig.Version);
    Send(KiteEventName::ForeceInClass);
    if (!TotalFlowMag::instance().IsInClass()) // there is no loading screen that could enter it
        TotalFlowMag::instance().EnterClass();
}

void InClassErrorManager::TakeBack()
{
    HasEnter = false;
    closeToast("");
    UIHelp::Close(std::make_shared<UICloseEventParams>(UIName::AlertDialog));
}

void InClassErrorManager::ShowToast(ClassErrorStatus status) const
{
    static const Map<ClassErrorStatus, LMap> notices {
        { ClassErrorStatus::ERR_TIP_LESSON_DATA_FAIL, LMap::ERR_TIP_LESSON_DATA_FAIL },
        { ClassErrorStatus::ERR_TIP_NET_RESCONFIG, LMap::ERR_TIP_NET_RESCONFIG },
        { ClassErrorStatus::ERR_TIP_NETERROR, LMap::ERR_TIP_NETERROR },
        { ClassErrorStatus::ERR_TIP_DOWNLOAD_ASSET_FAIL, LMap::ERR_TIP_DOWNLOAD_ASSET_FAIL },
        { ClassErrorStatus::ERR_TIP_SPACE_NOTENOUGH, LMap::ERR_TIP_SPACE_NOTENOUGH },
    };
    if (const LMap* notice = notices.Find(status))
        showToast(label(*notice));
}

}
