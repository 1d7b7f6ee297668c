#include "server/ABDownLoader.h"

#include "engine/core/Background.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "launch/TaskCancelManager.h"
#include "server/ArrivedFile.h"
#include "server/Compress.h"
#include "server/KeptPart.h"

#include <set>

namespace QuillbayTemplate {

std::string AssetErrorData::ToString() const
{
    return Format("第{0}次下载失败,name:{1},errmessage:{2},errcode:{3},下载地址:{4}", resConfig->tryLoadCount,
        resConfig->ResName, errMessage, errCode, serverUrl());
}

ABDownLoader::ABDownLoader(LoadProgressEvent progress, bool reportsErrors)
    : run(TaskCancelManager::instance().Ct()), reportsErrors(reportsErrors),
      transfers(RemoteConstants::asynDownloadCount), NowLoadProgressEvent(std::move(progress))
{
}

int ABDownLoader::Count(State state) const
{
    return int(std::count_if(
        AllDownloadList.begin(), AllDownloadList.end(), [state](const auto& file) { return file->state == state; }));
}

int ABDownLoader::UnderWay() const
{
    return std::min(Count(Downloading), std::max(RemoteConstants::asynDownloadCount, 1));
}

List<std::string> ABDownLoader::FailedDownloadList() const
{
    List<std::string> names;
    for (const auto& file : AllDownloadList) {
        if (file->state != Complete)
            names.push_back(Compress::GetDefaultFileName(file->entry->ResName));
    }
    return names;
}

Task<bool> ABDownLoader::Start(List<Shared<ResConfigItemData>> files)
{
    std::vector<Task<>> fetches;
    std::set<std::string> names; // one that stands there twice would be written twice at a time
    for (auto entry = files.rbegin(); entry != files.rend(); ++entry) {
        if (!*entry || (*entry)->ResName.empty()) {
            QuillDebug::LogError("A file without a name is left out of the download");
            continue;
        }
        if (!names.insert((*entry)->ResName).second)
            continue;
        const auto file = AllDownloadList.emplace_back(std::make_shared<File>(*entry));
        if (IsPlainPath((*entry)->ResName)) {
            fetches.push_back(Fetch(file));
        } else {
            file->state = Failed;
            QuillDebug::LogError("No name for a file: " + (*entry)->ResName);
        }
    }
    while (!std::all_of(fetches.begin(), fetches.end(), [](const Task<>& fetch) { return fetch.IsDone(); })) {
        co_await NextFrame(run);
        ReportProgress();
    }
    const bool isThere = Count(Complete) == int(AllDownloadList.size());
    QuillDebug::Log(isThere ? "suc:资源全部下载完成" : "err:资源全部下载完成");
    co_return isThere && !IsFailed();
}

void ABDownLoader::Abort()
{
    const bool isLoading = Count(Downloading);
    if (isLoading)
        QuillDebug::Log("abort pro");
    transfers.Abort();
    for (const auto& file : AllDownloadList) {
        const auto answer = file->state == Downloading ? file->call.Answer() : nullptr;
        if (!answer || answer->failure != HttpFailure::Aborted)
            continue;
        file->state = Failed;
        KeepPart(*file, *answer);
    }
    if (isLoading)
        QuillDebug::Log("abort over");
}

void ABDownLoader::Error(emErrorCode ec)
{
    errorCode = ec;
    Abort();
}

emErrorCode ABDownLoader::CodeOf(const HttpAnswer& answer)
{
    switch (answer.failure) {
    case HttpFailure::TimedOut:
        return emErrorCode::TimeOut;
    case HttpFailure::Disk:
        return emErrorCode::DiskFull;
    case HttpFailure::None: // but for its status
    case HttpFailure::NoAnswer:
        return emErrorCode::ServerNoResponse;
    default:
        return emErrorCode::DownloadFailed;
    }
}

void ABDownLoader::ReportProgress()
{
    int64_t completed = 0, total = 0;
    const File* latest = nullptr;
    for (const auto& file : AllDownloadList) {
        const int64_t size = file->kept + file->call.Received();
        if (std::exchange(file->size, size) != size)
            latest = file.get();
        completed += size;
        total += file->entry->Size;
    }
    if (latest) // what was said of sizes need not be true
        NowLoadProgressEvent(std::min(completed, total), total, latest->entry->ResName);
}

HttpCall ABDownLoader::Send(File& file)
{
    file.state = Downloading;
    const std::string place = file.entry->TempLocalFilePath();
    const KeptPart::Part part = KeptPart::Of(place);
    file.kept = part.length;
    if (part.length)
        QuillDebug::Log("断点续传");
    return file.call = transfers.Send({ .url = file.entry->DownUrl(),
               .silence = Seconds(RemoteConstants::downloadTimeOut / 1000.0),
               .file = place,
               .keepPart = true,
               .from = file.kept,
               .ofVersion = part.version });
}

Task<> ABDownLoader::Fetch(std::shared_ptr<File> file)
{
    const Shared<ResConfigItemData> entry = file->entry;
    const std::string place = entry->TempLocalFilePath();
    const bool isArchive = entry->UnComparess && entry->ResName.find(".zip") != std::string::npos;
    for (;;) {
        const auto answer = co_await Send(*file).Answered(run);
        if (answer->failure == HttpFailure::Aborted) {
            QuillDebug::Log(entry->ResName + " abort  返回");
            co_return;
        }
        std::string problem = ArrivedFile::ProblemWith(*answer, place);
        if (problem.empty() && isArchive) {
            QuillDebug::Log("解压 ------- " + entry->ResName);
            const bool unpacked = co_await InBackground(
                [place, folder = entry->TempLocalStorePath()] { return ArchiveReader(place).Unpack(folder); });
            if (run.IsCancelled()) // the next one may have begun with the same files
                throw Cancelled();
            Files::Delete(place);
            if (!unpacked)
                problem = "the archive is broken";
        }
        if (problem.empty())
            break;

        Files::Delete(place); // it came, and is something else
        WhenFailed(*file, *answer, problem);
        if (!entry->BackupServerUrl().empty())
            continue;
        if (entry->TryComplete()) {
            QuillDebug::LogError(" >>>>>>>> 尝试之后仍然下载失败 ：" + entry->ResName);
            co_return;
        }
        if (!std::exchange(hasTryErrored, true))
            QuillDebug::Log(Format("===========开始重试下载============,错误资源个数：{0}", Count(Failed)));
        QuillDebug::Log(Format("未下载的资源：{0} 下载中的资源：{1}",
            int(AllDownloadList.size()) - Count(Complete) - UnderWay(), UnderWay()));
        entry->SetTryDownData();
        QuillDebug::LogError(Format("正在第{0}次重试下载 name:{1}", entry->tryLoadCount, entry->ResName));
    }
    file->state = Complete;
    QuillDebug::Log(Format("下载成功：{0},正在下载：{1},下载失败：{2}", entry->ResName, UnderWay(), Count(Failed)));
}

void ABDownLoader::KeepPart(const File& file, const HttpAnswer& answer)
{
    const std::string place = file.entry->TempLocalFilePath();
    if (answer.failure == HttpFailure::Unasked) // the server cannot tell parts and versions
        KeptPart::Drop(place);
    else if (answer.IsNetworkError() && file.call.Received())
        KeptPart::Keep(place, answer.lastModified);
}

void ABDownLoader::WhenFailed(File& file, const HttpAnswer& answer, const std::string& problem)
{
    file.state = Failed;
    QuillDebug::LogError(Format(" ============== 下载出错 ：{0} ({1})", file.entry->ResName, problem));
    if (answer.IsHttpError())
        QuillDebug::LogError(Format("{0}，下载失败.responseCode={1}", file.entry->ResName, answer.status));
    else if (answer.IsNetworkError())
        QuillDebug::LogWarning(
            Format("HttpAsyDownload - \"{0}\" download failed!\nMessage:{1}", file.entry->ResName, answer.error));
    QuillDebug::Log(Format("下载出错资源：{0}", Count(Failed)));
    KeepPart(file, answer);
    if (file.entry->tryLoadCount || !reportsErrors || !ReportError)
        return;
    AssetErrorData error;
    error.resConfig = file.entry;
    error.errMessage = problem;
    error.errCode = answer.IsHttpError() ? ToText(answer.status) : "";
    ReportError(error);
}

}
