#pragma once
#include <string>

// The lesson did not come, but the browser can show it.
namespace QuillbayTemplate::CommonUtils {

void OpenDownLoadResFailedDialog(int appId, int lessonNo, const std::string& encodeParams, int qNum);
std::string GetH5Url(int appId, int lessonNo, const std::string& encodeParams, int qNum);

}
