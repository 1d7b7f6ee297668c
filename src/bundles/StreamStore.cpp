#include "bundles/StreamStore.h"

#include "bundles/BundleUtils.h"
#include "engine/core/Background.h"
#include "engine/core/Crypto.h"
#include "engine/core/Pattern.h"
#include "engine/net/Address.h"
#include "engine/storage/Archive.h"
#include "foundation/Languages.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"
#include "server/ResDownload.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

using namespace WebGLBundleConstant;
using FileType = ResConfig::FileType;

// What an archive or a package without a list of its own left on the device.
struct StoredResource : Record {
    HAS_FIELDS
    std::string sourceId;
    List<std::string> files;
};
FIELDS(StoredResource, Record, sourceId, files)
struct StoredResources : Record {
    HAS_FIELDS
    Map<std::string, StoredResource> byName;
};
FIELDS(StoredResources, Record, byName)

static std::string NotesFile() { return Files::Join(UnZipTemplateBundlePath(), "stored.json"); }
static StoredResources ReadNotes()
{
    const auto notes = ReadRecord<StoredResources>(Files::ReadText(NotesFile()), NotesFile());
    return notes ? *notes : StoredResources();
}
static void Note(const ResConfig& res, List<std::string> files)
{
    StoredResources notes = ReadNotes();
    StoredResource& note = notes.byName[res.FileName];
    note.sourceId = res.sourceId;
    note.files = std::move(files);
    Files::Write(NotesFile(), ToJson(notes));
}

// ---- Where things lie

// Escaped, as in an address, a Chinese character takes nine bytes.
std::string StreamStore::NameOnDisk(const std::string& file)
{
    constexpr size_t longest = 255;
    return file.size() > longest ? ToHex(Md5(AsBytes(file))) + Files::Extension(file) : file;
}

std::string StreamStore::FileFor(const std::string& name)
{
    struct Kind {
        const char *ending, *folder, *stored;
    };
    static constexpr Kind kinds[] = {
        { ".mp3", "Audio/", ".mp3" }, { ".png", "Sprites/", ".png" }, { ".svg", "Svgs/SvgData/", ".svgtext" },
        { ".json", "Svgs/SvgData/", ".txt" }, // the strokes of a character, by its number
    };
    const std::string file = FileNameOf(name), stem = Files::Stem(file), ending = Files::Extension(file);
    for (const Kind& kind : kinds) {
        if (ending == kind.ending && !stem.empty()) {
            return StreamResPath() + kind.folder
                + NameOnDisk((ending == ".json" ? Utils::GetChineseSvgName(stem) : stem) + kind.stored);
        }
    }
    return {};
}

std::string StreamStore::ArchiveOf(const std::string& name)
{
    static const Pattern archive("^(s-\\d+|t-\\d+-\\d+)");
    const auto found = archive.Find(name);
    return found ? found->Text() : "";
}

std::string StreamStore::FolderOf(const std::string& name)
{
    const std::string archive = ArchiveOf(name);
    return (archive.starts_with("s-") ? UnZipSceneNameBundlePath() : UnZipTemplateBundlePath()) + archive;
}

static std::string ListOf(const std::string& folder, const std::string& archive)
{
    return Files::Join(folder, archive + "-resConfig.json");
}

// ---- What is there

bool StreamStore::CheckStreamResHave(const std::string& name)
{
    const std::string file = FileFor(name);
    return !file.empty() && Files::Exists(file);
}

bool StreamStore::HasPackages(
    const std::string& folder, const std::string& archive, const Map<std::string, std::string>& versions)
{
    const auto list = BundleUtils::ReadLocalResourceConfigData(ListOf(folder, archive));
    return list
        && std::all_of(
            list->BundleResDatas.begin(), list->BundleResDatas.end(), [&](const BuildResConfigItemData& one) {
                return IsPlainPath(one.ResName) && Files::Exists(Files::Join(folder, one.ResName))
                    && versions.ValueOr(one.ResName, one.SourceID) == one.SourceID;
            });
}

bool StreamStore::CheckHaveThisBundle(const std::string& name, const Map<std::string, std::string>& versions)
{
    const std::string archive = ArchiveOf(FileNameOf(name));
    return !archive.empty() && HasPackages(FolderOf(archive), archive, versions);
}

bool StreamStore::Has(
    const std::string& name, const std::string& sourceId, const Map<std::string, std::string>& versions)
{
    if (!FileFor(name).empty())
        return CheckStreamResHave(name);
    if (CheckHaveThisBundle(name, versions))
        return true;
    const StoredResources notes = ReadNotes();
    const StoredResource* note = notes.byName.Find(Files::Stem(FileNameOf(name)));
    return note && note->sourceId == sourceId
        && std::all_of(note->files.begin(), note->files.end(),
            [](const std::string& file) { return Files::Exists(Files::Join(UnZipTemplateBundlePath(), file)); });
}

// ---- What comes

static bool PutInPlace(const std::string& arrived, const std::string& place)
{
    return IsPlainPath(Files::Name(place)) && Files::CreateFolder(Files::Folder(place)) && Files::Move(arrived, place);
}

static Task<bool> Unpack(Shared<ResConfig> res, std::string archive)
{
    const std::string own = StreamStore::ArchiveOf(res->FileName), folder = StreamStore::FolderOf(own);
    QuillDebug::Log("解压 ------- " + res->FileName);
    QuillDebug::Log("解压到-- " + folder);
    const std::string beside = archive + "-unpacked";
    using Names = List<std::string>;
    const std::optional<Names> names = co_await InBackground([archive, beside]() -> std::optional<Names> {
        const ArchiveReader reader(archive);
        Names files;
        for (const ArchiveEntry& entry : reader.Entries()) {
            if (!entry.IsFolder())
                files.push_back(entry.name);
        }
        return reader.Unpack(beside) ? std::optional(files) : std::nullopt;
    });
    Files::Delete(archive);

    // While packages of two versions lie side by side, there is no list that would call them complete.
    const bool isThere
        = names && (own.empty() || Files::Delete(ListOf(folder, own))) && BundleUtils::MoveTempToNormal(beside, folder);
    Files::Delete(beside);
    if (isThere && own.empty())
        Note(*res, *names);
    if (isThere)
        QuillDebug::Log(res->FileName + "、解压成功");
    else
        QuillDebug::LogError(res->FileName + "、解压失败, 是否需要二次解压？？？");
    co_return isThere;
}

// Texts come in what the server puts around its answers.
static bool TakeText(ResConfig& res, const std::string& arrived)
{
    res.FileBytes = Files::Read(arrived).value_or(Bytes());
    Files::Delete(arrived);
    return HomeWorkResDownload::ReadConfig(res);
}

Task<bool> StreamStore::DownLoadOver(Shared<ResConfig> res, std::string arrived)
{
    const std::string place = FileFor(res->FullFileName);
    switch (res->ResType) {
    case FileType::zip:
        co_return co_await Unpack(res, arrived);
    case FileType::AudioClip:
    case FileType::Sprite:
    case FileType::SvgFile:
        QuillDebug::Log(Format("写入本地{0}资源  ---  {1}", res->ResType == FileType::SvgFile ? "SVG" : "音效", place));
        co_return PutInPlace(arrived, place);
    case FileType::svgJson:
        if (!TakeText(*res, arrived))
            co_return false;
        co_return LessonData::instance().CurrentClassType != ClassType::Stream || Files::Write(place, res->FileContent);
    case FileType::ConfigFile:
        if (!TakeText(*res, arrived))
            co_return false;
        KiteResManager::Instance()->RecordResource(res->FileName, res);
        co_return true;
    case FileType::Assetbundle:
        if (!PutInPlace(arrived, UnZipTemplateBundlePath() + res->FileName))
            co_return false;
        Note(*res, { res->FileName });
        co_return true;
    case FileType::json:
    case FileType::File:
        break;
    }
    Files::Delete(arrived); // nobody keeps these
    co_return true;
}

}
