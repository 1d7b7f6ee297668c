#include "screens/dialogs/LessonPages.h"

#include "engine/host/Device.h"
#include "engine/net/Address.h"
#include "launch/RemoteConstants.h"
#include "resources/LangManager.h"
#include "screens/dialogs/AlertDialog.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

void CommonUtils::OpenDownLoadResFailedDialog(int appId, int lessonNo, const std::string& encodeParams, int qNum)
{
    const std::string address = GetH5Url(appId, lessonNo, encodeParams, qNum);
    if (!IsWebAddress(address)) // the settings name no such pages, so a browser would not help
        return;
    OpenAlertDialog(label(LMap::TIPS), label(LMap::JUMP_WEB), label(LMap::JUMP),
        On(&LessonData::instance(), [address](Ptr<BaseUI>) { Device::OpenAddress(address); }));
}

std::string CommonUtils::GetH5Url(int appId, int lessonNo, const std::string& encodeParams, int qNum)
{
    if (LessonData::instance().CurrentClassType == ClassType::Stream) {
        return EscapeAddress(Format("{0}?encodeParams={1}&questionNum={2}&appid={3}&lessonnum={4}",
            ServerUrlManager::StreamServerH5Url(), ServerUrlManager::EscapeParams(encodeParams), qNum, appId,
            lessonNo));
    }
    // The first business has pages of its own; those of the others lie in folders.
    const bool isFirst = appId == 1;
    std::string folder = isFirst ? ServerUrlManager::EnvServerH5L2Url() : ServerUrlManager::EnvServerH5Url();
    if (folder.empty())
        folder = isFirst ? UrlConstant::HomeWorkUrl() : UrlConstant::EnvUrl();
    const std::string business = UrlConstant::BusinessUrl(appId);
    if (!isFirst)
        folder += "/" + (business.empty() ? ToText(appId) : business);
    return EscapeAddress(Format("{0}/Lesson{1}/index.html?encodeParams={2}&questionNum={3}&sourceType=1", folder,
        lessonNo, ServerUrlManager::EscapeParams(encodeParams), qNum));
}

}
