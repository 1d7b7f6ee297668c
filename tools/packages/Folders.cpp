/*
 * Makes the packaged files in two steps. BuildFolder clears one folder and fills it anew, choosing
 * by the name or ending of each source how it is made; pictures are gathered and written together
 * at the end. BuildBundles comes after, as it reads the finished templates and figures for what
 * they need: it removes folders that are not named, then writes the bundles, their manifest and
 * the list. Both remember a failed part in fine and go on with the next.
 */
#include "Folders.h"

#include "Films.h"
#include "Pictures.h"
#include "Sounds.h"
#include "Sources.h"
#include "Strokes.h"
#include "engine/core/Log.h"
#include "engine/core/Pattern.h"
#include "engine/storage/Bundle.h"

#include <filesystem>
#include <set>

using namespace engine;

namespace packages {

// Lines like "EvaWordToWordUI UI/SimplePrefab/WordToWordUI": a template, and which one it is but for its name.
static bool WriteNames(const std::string& path, const std::string& folder)
{
    bool fine = true;
    for (const Line& line : ReadLines(path)) {
        // The failure of an earlier line is kept. A good line makes NAME.xml, a template of one
        // node that uses the other template.
        fine = line.words.size() == 2 && fine;
        if (line.words.size() != 2)
            line.Report("a name and the path of a template were expected");
        else
            fine = Files::Write(Files::Join(folder, line.words[0] + ".xml"),
                       Format(R"(<Node name="{0}" use="{1}"/>)", line.words[0], line.words[1]))
                && fine;
    }
    return fine;
}

bool BuildFolder(const std::string& folder, const std::vector<std::string>& sources)
{
    for (const std::string& file : sources) {
        std::error_code missing;
        // All sources are checked before anything is deleted: one that lay in the target folder
        // would be lost with the old files. The error code keeps equivalent from throwing when the
        // folder does not exist yet; it then gives false, and the source passes.
        if (Files::Exists(file) && !std::filesystem::equivalent(Files::Folder(file), folder, missing))
            continue;
        Log::Error(Format("{0}: this is no source for {1}", file, folder));
        return false;
    }
    for (const std::string& old : Files::FilesIn(folder))
        Files::Delete(old);
    std::vector<Picture> pictures;
    bool fine = Files::CreateFolder(folder);
    const bool hasFilms = std::any_of(
        sources.begin(), sources.end(), [](const std::string& file) { return Files::Extension(file) == ".film"; });
    for (const std::string& file : sources) {
        const std::string name = Files::Name(file);
        if (Files::Extension(file) == ".film") {
            // The call stands before fine, here and below, so that it runs even after an earlier
            // failure.
            fine = MakeFilm(file, folder) && fine;
        } else if (Files::Extension(file) == ".svg" && hasFilms) {
            continue; // it is in them
        } else if (Files::Extension(file) == ".svg") {
            pictures.push_back(DrawVector(file));
        } else if (name == "emoji.txt" || name == "strokes.txt") {
            for (Picture& picture : name == "emoji.txt" ? DrawEmoji(file) : DrawCharacters(file))
                pictures.push_back(std::move(picture));
        } else if (name == "names.txt") {
            fine = WriteNames(file, folder) && fine;
        } else if (name == "voices.txt") {
            fine = SpeakVoices(file, folder) && fine;
        } else if (name == "effects.txt") {
            fine = PlayEffects(file, folder) && fine;
        } else if (name.ends_with("Config.txt")) {
            // AddStrokes changes the text in place, and a lesson for which it fails is not
            // written. For content/Configs/Lesson1Config.txt the strokes are those of
            // content/Sprites/Svg/strokes.txt.
            std::string lesson = Files::ReadText(file);
            const std::string content = Files::Folder(Files::Folder(file));
            fine = AddStrokes(lesson, file, Files::Join(content, "Sprites/Svg/strokes.txt"))
                && Files::Write(Files::Join(folder, name), lesson) && fine;
        } else {
            fine = Files::Write(Files::Join(folder, name), *Files::Read(file)) && fine;
        }
    }
    return WritePictures(std::move(pictures), folder) && fine;
}

// ---- Bundles

// Screens that open before any lesson is there have a bundle of their own.
static const List<std::string> ownBundles {
    "UI/FollowPackPrefab/LoadingUI",
    "UI/FollowPackPrefab/CommonToolUI",
    "UI/FollowPackPrefab/AlertDialog",
};

// Sprites/Common becomes sprites-common. Bundles and the needs in the manifest both get their
// names here, so they match.
static std::string BundleName(std::string_view folder) { return Lower(Replace(folder, "/", "-")); }

static void DeleteOthers(const std::string& assets, const std::string& folder, const List<std::string>& known)
{
    // A folder stays if it is known or leads to a known one, and is then searched in turn. The
    // slash matters: with UI/Common known, UI stays, but UI/Com goes.
    for (const std::string& path : Files::FoldersIn(Files::Join(assets, folder))) {
        const std::string inner = Files::Join(folder, Files::Name(path));
        const bool isKnown = std::any_of(known.begin(), known.end(),
            [&inner](const std::string& name) { return name == inner || name.starts_with(inner + "/"); });
        if (isKnown)
            DeleteOthers(assets, inner, known);
        else
            Files::Delete(path);
    }
}

// Whatever a template or a figure names by its path: "Sprites/Common/star" needs the bundle of that folder.
static void CollectNeeds(const std::string& file, const List<std::string>& folders, std::set<std::string>& needs)
{
    static const Pattern quoted("\"([^\"]*)\"");
    for (const Pattern::Match& match : quoted.FindAll(Files::ReadText(file))) {
        for (const std::string& part : Split(match.groups[1], ",")) {
            const std::string_view path = Trim(part);
            // A leading slash is dropped. Only the folders that are bundled count, which leaves
            // out sizes such as 424, 448 and other quoted words.
            const std::string folder = Files::Folder(path.substr(path.starts_with('/')));
            if (folders.Contains(folder))
                needs.insert(BundleName(folder));
        }
    }
}

struct BundleItem : Record {
    HAS_FIELDS
    std::string fileName;
};
FIELDS(BundleItem, Record, fileName)
struct BundleList : Record {
    HAS_FIELDS
    List<BundleItem> bundleList;
};
FIELDS(BundleList, Record, bundleList)

static bool WriteBundle(const std::string& place, const std::string& name, const std::string& folder,
    const std::string& file = {}, const std::string& text = {})
{
    // A bundle gets this label, which names its folder, and one file if given; the assets
    // themselves are not put in.
    BundleLabel label;
    label.name = name;
    label.folders = { folder };
    ArchiveWriter archive(Files::Join(place, name));
    return archive.Add("bundle.json", AsBytes(ToJson(label))) && (file.empty() || archive.Add(file, AsBytes(text)))
        && archive.Finish();
}

bool BuildBundles(const std::string& assets, const std::vector<std::string>& names)
{
    List<std::string> folders(names.begin(), names.end());
    if (!folders.Remove(".")) { // files of the top are asked for by themselves
        for (const std::string& old : Files::FilesIn(assets))
            Files::Delete(old);
    }
    // Unless it is named, the old AssetsBundle goes with the others, so this has to come before
    // its folder is made anew.
    DeleteOthers(assets, "", folders);
    const std::string place = Files::Join(assets, "AssetsBundle/Android");
    const Own<BundleManifest> manifest = Make<BundleManifest>();
    BundleList list;
    bool fine = Files::CreateFolder(place);
    const auto add = [&](const std::string& name, const std::string& folder, const std::vector<std::string>& files) {
        std::set<std::string> needs;
        for (const std::string& file : files) {
            if (file.ends_with(".xml") || file.ends_with(".figure.json"))
                CollectNeeds(file, folders, needs);
        }
        // A bundle does not need itself. The entry is made even when nothing is needed, so the
        // manifest knows each bundle added here.
        needs.erase(name);
        manifest->dependencies[name].assign(needs.begin(), needs.end());
        fine = WriteBundle(place, name, folder) && fine;
        list.bundleList.emplace_back().fileName = name;
    };
    for (const std::string& folder : folders)
        add(BundleName(folder), folder, Files::FilesIn(Files::Join(assets, folder)));
    // UI/FollowPackPrefab/LoadingUI becomes followpackprefab-loadingui. Its needs are those of
    // this one template, which is still counted in its folder's bundle, too.
    for (const std::string& path : ownBundles) {
        const std::string file = Files::Join(assets, path + ".xml");
        if (Files::Exists(file))
            add(BundleName(path.substr(path.find('/') + 1)), Files::Folder(path), { file });
    }
    // The manifest is written last, when all needs are in it. Its name does not go through
    // BundleName and keeps the capital letter.
    list.bundleList.emplace_back().fileName = "Manifest";
    return WriteBundle(place, "Manifest", "", "assetbundlemanifest.json", ToJson(*manifest))
        && Files::Write(Files::Join(place, "fpbundleconfig.json"), ToJson(list)) && fine;
}

}
