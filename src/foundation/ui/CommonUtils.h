#pragma once
#include "foundation/ui/AlertDialog.h"

// Dialogs that are opened from anywhere.
namespace QuillbayTemplate::CommonUtils {

using Reaction = OpenAlertDialogParams::Reaction;

void OpenAlertDialog(std::string title, std::string content, List<std::string> buttonTexts, List<Reaction> callBacks);
void OpenAlertDialog(std::string title, std::string content, std::string buttonText, Reaction callBack);
void OpenAlertDialog(std::string title, std::string content, std::string buttonText1, Reaction callBack1,
    std::string buttonText2, Reaction callBack2);

// The lesson did not come, but the browser can show it.
void OpenDownLoadResFailedDialog(int appId, int lessonNo, const std::string& encodeParams, int qNum);
std::string GetH5Url(int appId, int lessonNo, const std::string& encodeParams, int qNum);

}
