#include "server/ResDownload.h"

#include "engine/core/Json.h"
#include "engine/graphics/Sprite.h"
#include "engine/net/Http.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Archive.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "server/ABHttpManager.h"

namespace QuillbayTemplate {

using FileType = ResConfig::FileType;

// What the two do differently.
struct Manner {
    Seconds timeout;
    bool needsCode; // a configuration without a code is none
    bool keepsFiles;
};

static bool Fail(ResConfig& s, const std::string& info)
{
    s.DownloadState = 0;
    s.downloadinfo = info;
    QuillDebug::LogError(Format("{0}    ----    {1}", info, s.Url));
    return false;
}

static bool ReadConfig(ResConfig& s, const Manner& manner)
{
    const std::string text(AsText(s.FileBytes));
    const std::optional<Json> json = ParseAnswer(text);
    if (!json)
        return Fail(s, "download error:no configuration");
    const Json* code = FindMember(*json, "code");
    if (!code && !manner.needsCode) {
        s.FileContent = text;
        return true;
    }
    if (TextOf(*json, "code") != "200")
        return Fail(s, Format("download error:{0},msg:{1}", TextOf(*json, "code"), TextOf(*json, "message")));
    const Json* data = FindMember(*json, "data");
    s.FileContent = !data ? "" : data->is_string() ? data->get<std::string>() : data->dump();
    QuillDebug::Log("加载到的配置数据--  " + s.FileContent);
    return true;
}

static bool Store(ResConfig& s)
{
    const std::string folder = ResDownload::GetBundleDirPath(s.FileName);
    const std::string name = s.FileName + s.FileExtension;
    if (folder.empty())
        return true;
    if (!IsPlainPath(name))
        return Fail(s, "download error:no name for a file: " + name);
    if (s.ResType != FileType::zip)
        return Files::Write(Files::Join(folder, name), s.FileBytes) || Fail(s, "download error:cannot write " + name);
    const std::string place = Files::Join(folder, s.FileName), beside = Files::Unfinished(place);
    QuillDebug::Log("解压 ------- " + s.FileName);
    QuillDebug::Log("解压到-- " + place);
    const ArchiveReader archive(s.FileBytes);
    if (archive && archive.Unpack(beside) && Files::Delete(place) && Files::Move(beside, place)) {
        QuillDebug::Log(s.FileName + "、解压成功");
        return true;
    }
    Files::Delete(beside);
    return Fail(s, s.FileName + "、解压失败, 是否需要二次解压？？？");
}

static bool ParseResponse(ResConfig& s, const Manner& manner)
{
    switch (s.ResType) {
    case FileType::AudioClip:
        s.Ac = AudioClip::Decode(s.FileBytes, s.FileName);
        return s.Ac || Fail(s, "download error:no sound");
    case FileType::Sprite:
        QuillDebug::Log(Format(" ----> : {0}  {1} ", s.FileName, s.Url));
        if (Pixels pixels = DecodePicture(s.FileBytes, s.FileName))
            s.texture = Make<Texture>(std::move(pixels));
        return s.texture || Fail(s, "download error:no picture");
    case FileType::SvgFile:
        if (!manner.keepsFiles)
            s.FileContent = AsText(s.FileBytes);
        else if (s.Sp) // drawn already
            s.Sp->name = s.FileName + ".png";
        return true;
    case FileType::ConfigFile:
        return ReadConfig(s, manner);
    case FileType::svgJson:
        return manner.keepsFiles || ReadConfig(s, manner);
    case FileType::Assetbundle:
    case FileType::zip:
    case FileType::json:
        return !manner.keepsFiles || Store(s);
    case FileType::File:
        break;
    }
    return true;
}

static Task<bool> Download(Shared<ResConfig> s, HttpVerb method, std::string params, Manner manner)
{
    const bool isPost = method == HttpVerb::kHttpVerbPOST;
    QuillDebug::Log("s.Url====" + s->Url);
    if (isPost)
        QuillDebug::Log(Format("请求参数：{0}, Url: {1}", params, s->Url));
    const HttpCall call = isPost ? Http::Post(s->Url, params, manner.timeout) : Http::Get(s->Url, manner.timeout);
    const auto answer = co_await call.Answered();
    if (answer->IsNetworkError() || answer->IsHttpError())
        co_return Fail(*s, Format("download error:{0},url:{1}", answer->error, s->Url));
    s->FileBytes = answer->body;
    if (!ParseResponse(*s, manner))
        co_return false;
    if (s->Ac && !s->Ac->IsReady()) // a long one is decoded on another thread
        co_await Until([s] { return s->Ac->IsReady(); });
    if (s->Ac && !s->Ac->Frames())
        co_return Fail(*s, "download error:no sound");
    s->DownloadState = 1;
    co_return true;
}

std::string ResDownload::GetBundleDirPath(const std::string& fileName)
{
    const std::string kind = fileName.substr(0, fileName.find('-'));
    const char* folder = kind == "s" ? "theme" : kind == "t" ? "template" : kind == "fonts" ? "Common/Font" : nullptr;
    return folder ? Files::Join(Folders::Cache(), folder) : "";
}

Task<bool> ResDownload::Download(Shared<ResConfig> s, HttpVerb method)
{
    return QuillbayTemplate::Download(s, method, LessonData::instance().DownloadParams.text,
        { .timeout = 300s, .needsCode = true, .keepsFiles = true });
}

static constexpr Manner homework { .timeout = 0s, .needsCode = false, .keepsFiles = false };

Task<bool> HomeWorkResDownload::Download(Shared<ResConfig> s, HttpVerb method)
{
    return QuillbayTemplate::Download(s, method, s->DownloadParams.text, homework);
}

bool HomeWorkResDownload::ReadConfig(ResConfig& s) { return QuillbayTemplate::ReadConfig(s, homework); }

}
