/*
 * Finds a film's file, opens it in the player and plays it piece by piece up to each question.
 * Open looks among the local files first and downloads a web address only when none fits; PlayTo
 * waits until Open is through, so it may be called right after it. A film that cannot be had
 * leaves the picture hidden, and playing then ends at once.
 */
#include "questions/video/Film.h"

#include "data/LiveData.h"
#include "engine/core/Crypto.h"
#include "engine/core/Log.h"
#include "engine/net/Address.h"
#include "launch/QuillDebug.h"
#include "server/ArrivedFile.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

FIELDS(Film, Component, ImagePlayer, Shown, Waiting, frame)

// ---- Where it is

// A clip that came with the player, else a file of the lesson.
static std::string FileOf(const std::string& name)
{
    const std::string lesson = WebGLBundleConstant::UnZipTemplateBundlePath(), own = FileNameOf(name);
    const std::pair<std::string, std::string> places[] = {
        { Folders::Assets() + "/Video/", name }, { Folders::Assets() + "/Video/", name + ".mp4" }, { lesson, own },
        { lesson, Files::Stem(own) }, // as it is kept
    };
    for (const auto& [folder, file] : places) {
        if (IsPlainPath(file) && Files::Exists(folder + file))
            return folder + file;
    }
    return {};
}

Task<std::string> Film::Find(std::string videoUrl)
{
    const std::string file = FileOf(videoUrl);
    if (file.empty() && IsWebAddress(videoUrl))
        co_return co_await Download(videoUrl);
    if (file.empty())
        Log::Error(QuillDebug::Masked(Format("there is no film \"{0}\"", videoUrl)));
    co_return file;
}

Task<std::string> Film::Download(std::string address)
{
    HttpRequest request { .url = address };
    request.silence = 15s; // somebody waits
    // The name is the MD5 of the address, so the same address finds its earlier download again and
    // needs no second transfer.
    request.file = Format("{0}/Video/{1}.mp4", Folders::Cache(), ToHex(Md5(AsBytes(address))));
    if (Files::Exists(request.file))
        co_return request.file;
    // Copied out because the request is moved away in the next step.
    const std::string file = request.file;
    const auto answer = co_await transfers.Send(std::move(request)).Answered();
    const std::string problem = ArrivedFile::ProblemWith(*answer, file);
    if (problem.empty())
        co_return file;
    Log::Error(QuillDebug::Masked(Format("the film {0} does not come: {1}", address, problem)));
    // What is left of a failed transfer must go, or the check for an existing file would take it
    // for the film next time.
    Files::Delete(file);
    co_return "";
}

// ---- Playing

Task<> Film::Open(Shared<DataVideo> opened)
{
    video = opened;
    isReady = false;
    Waiting->SetShown(true);
    const std::string file = co_await Find(video->VideoUrl);
    const bool canBeSeen = !file.empty() && co_await ImagePlayer->Open(file);
    Waiting->SetShown(false);
    Shown->SetShown(canBeSeen);
    // Set on failure too, else PlayTo would wait until it is cancelled.
    isReady = true;
}

Task<> Film::PlayTo(int question, CancelToken token)
{
    co_await Until([this] { return isReady; }, token);
    if (!CanBeSeen())
        co_return;
    // With three times but two questions, index 2 has no place and the film runs to its end; a
    // negative index becomes huge as size_t and does the same.
    const bool hasPlace = size_t(question) < std::min(video->TimesToOpen.size(), video->QuestionList.size());
    co_await ImagePlayer->PlayTo(hasPlace ? video->TimesToOpen[question] : ImagePlayer->Length(), token);
}

void Film::Resize()
{
    const Vec2 room = GetNode().Parent()->Size() - frame, size = ImagePlayer->Size();
    // A size of zero, as before there are pictures, would be a division by zero below.
    if (size == Vec2() || (room == lastRoom && size == lastSize))
        return;
    lastRoom = room;
    lastSize = size;
    // The smaller ratio keeps the proportions: room 800 by 600 and pictures 400 by 200 give min(2,
    // 3) = 2, so 800 by 400 plus the frame.
    GetNode().SetSize(size * std::min(room.x / size.x, room.y / size.y) + frame);
}

}
