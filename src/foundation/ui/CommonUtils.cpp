/*
 * Opens alert dialogs and builds the web address of a lesson. The forms with one or two buttons
 * wrap their arguments in lists and end in the list form, which makes the parameters and passes
 * them to UIHelp. OpenDownLoadResFailedDialog joins both parts: its button opens the address from
 * GetH5Url.
 */
#include "foundation/ui/CommonUtils.h"

#include "engine/host/Device.h"
#include "engine/net/Address.h"
#include "foundation/ui/UIName.h"
#include "server/ServerUrlManager.h"
#include "startup/LangManager.h"

namespace QuillbayTemplate {

void CommonUtils::OpenAlertDialog(
    std::string title, std::string content, List<std::string> buttonTexts, List<Reaction> callBacks)
{
    UIHelp::OpenCommonUI(std::make_shared<OpenAlertDialogParams>(
        UIName::AlertDialog, std::move(title), std::move(content), std::move(buttonTexts), std::move(callBacks)));
}

void CommonUtils::OpenAlertDialog(std::string title, std::string content, std::string buttonText, Reaction callBack)
{
    OpenAlertDialog(
        std::move(title), std::move(content), List<std::string> { buttonText }, List<Reaction> { callBack });
}

void CommonUtils::OpenAlertDialog(std::string title, std::string content, std::string buttonText1, Reaction callBack1,
    std::string buttonText2, Reaction callBack2)
{
    // A text and its reaction take the same position in the two lists.
    OpenAlertDialog(std::move(title), std::move(content), List<std::string> { buttonText1, buttonText2 },
        List<Reaction> { callBack1, callBack2 });
}

void CommonUtils::OpenDownLoadResFailedDialog(int appId, int lessonNo, const std::string& encodeParams, int qNum)
{
    // Worked out now and copied into the reaction, so a later change of the lesson data does not
    // alter where the button leads.
    const std::string address = GetH5Url(appId, lessonNo, encodeParams, qNum);
    OpenAlertDialog(label(LMap::TIPS), label(LMap::JUMP_WEB), label(LMap::JUMP),
        On(&LessonData::instance(), [address](Ptr<BaseUI>) { Device::OpenAddress(address); }));
}

std::string CommonUtils::GetH5Url(int appId, int lessonNo, const std::string& encodeParams, int qNum)
{
    if (LessonData::instance().CurrentClassType == ClassType::Stream) {
        return EscapeAddress(Format("{0}?encodeParams={1}&questionNum={2}&appid={3}&lessonnum={4}",
            ServerUrlManager::StreamServerH5Url(), encodeParams, qNum, appId, lessonNo));
    }
    // The first business has pages of its own; those of the others lie in folders.
    const bool isFirst = appId == 1;
    std::string folder = isFirst ? ServerUrlManager::EnvServerH5L2Url() : ServerUrlManager::EnvServerH5Url();
    // The configured release address is used only when the server manager gives none. For app 2,
    // lesson 5 and question 3, it is then followed by "/teach/pro/advanced/Lesson5/index.html",
    // with questionNum=3 in the query. An app without a name in the map, such as 7, gets its
    // number as the folder.
    if (folder.empty())
        folder = LessonData::instance().GameConfig.SdkServerConfig.cdn_release_url + (isFirst ? "/h5" : "/teach/pro");
    if (!isFirst)
        folder
            += "/" + Map<int, std::string> { { 2, "advanced" }, { 3, "international" } }.ValueOr(appId, ToText(appId));
    return EscapeAddress(Format("{0}/Lesson{1}/index.html?encodeParams={2}&questionNum={3}&sourceType=1", folder,
        lessonNo, encodeParams, qNum));
}

}
