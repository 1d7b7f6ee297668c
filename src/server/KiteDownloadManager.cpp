#include "server/KiteDownloadManager.h"

#include "engine/net/Address.h"
#include "engine/storage/Files.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

void KiteDownloadManager::AddTask(const std::string& url, const std::string& savePath, FinishCallback finshCallBack)
{
    const std::string name = FileNameOf(url);
    ++waiting;
    // Without a name there is no file, so no address either.
    Download(url,
        transfers.Send({ .url = IsPlainPath(name) ? url : "", .silence = 30s, .file = Files::Join(savePath, name) }),
        std::move(finshCallBack));
}

Task<> KiteDownloadManager::Download(std::string url, HttpCall call, FinishCallback finshCallBack)
{
    const auto answer = co_await call.Answered();
    if (answer->IsNetworkError() || answer->IsHttpError())
        QuillDebug::LogError("e.message===" + answer->error);
    --waiting;
    finshCallBack(url);
}

}
