/*
 * Serves assets from a zip archive with a label or from a plain folder. Open decides which of the
 * two it is, and the presence of the archive tells them apart from then on. Load tries the name in
 * each folder of the label through AssetStore, for which ReadBytes fetches the content. The
 * manifest at the end works out which bundles need which others.
 */
#include "engine/storage/Bundle.h"

#include "engine/core/Log.h"

namespace engine {

FIELDS(BundleLabel, Record, name, folders)
FIELDS(Bundle, Object)
FIELDS(BundleManifest, Asset, dependencies)

static const AssetKind manifests(
    typeid(BundleManifest), { ".json" }, [](const Bytes& file, const std::string& path) -> Own<Asset> {
        Own<BundleManifest> manifest = Make<BundleManifest>();
        return FromJson(*manifest, AsText(file), path) ? std::move(manifest) : nullptr;
    });

Own<Bundle> Bundle::Open(std::string_view path)
{
    Own<Bundle> bundle(new Bundle);
    if (Files::FolderExists(path)) {
        bundle->folder = path;
        bundle->label.name = Files::Name(path);
        return bundle;
    }
    const ArchiveReader& archive = bundle->archive.emplace(path);
    if (!archive)
        return nullptr;
    const ArchiveEntry* entry = archive.Find("bundle.json");
    const std::optional<Bytes> label = entry ? archive.Read(*entry) : std::nullopt;
    // Only a missing label is logged here, as the archive reports by itself what it cannot read.
    if (!entry)
        Log::Error(Format("{0}: no bundle", path));
    return label && FromJson(bundle->label, AsText(*label), path) ? std::move(bundle) : nullptr;
}

std::optional<Bytes> Bundle::ReadBytes(std::string_view path) const
{
    if (!archive)
        return Files::Read(Files::Join(folder, path));
    if (const ArchiveEntry* entry = archive->Find(path))
        return archive->Read(*entry);
    // A file that the archive lacks may come from the packaged resources, but only directly in a
    // folder that the label names.
    return label.folders.Contains(Files::Folder(path)) ? Resources::Packaged().ReadBytes(path) : std::nullopt;
}

bool Bundle::HasOnlyPackaged(std::string_view folder) const
{
    return archive && archive->Entries().size() == 1 && label.folders.Contains(folder); // its label
}

Ptr<Asset> Bundle::Load(const std::type_info& kind, std::string_view name)
{
    // The first folder that has the asset wins.
    for (const std::string& folder : label.folders) {
        if (const Ptr<Asset> found = AssetStore::Load(kind, Files::Join(folder, name)))
            return found;
    }
    return nullptr;
}

void Bundle::Drop(std::string_view name)
{
    for (const std::string& folder : label.folders)
        AssetStore::Drop(Files::Join(folder, name));
}

void Bundle::Unload(bool withAssets)
{
    // Comes before Destroy, so that the caller's choice is applied first: BeforeDestroy closes
    // with true.
    Close(withAssets);
    Destroy();
}

void Bundle::BeforeDestroy() { Close(true); }

static void Follow(const BundleManifest& manifest, const std::string& bundle, List<std::string>& found)
{
    // Looked up before the loop, because the name may lie in the found list, which can move its
    // strings when it grows.
    const List<std::string>* direct = manifest.dependencies.Find(bundle);
    for (const std::string& name : direct ? *direct : List<std::string>()) {
        if (found.Contains(name))
            continue;
        found.push_back(name);
        Follow(manifest, name, found);
    }
}

List<std::string> BundleManifest::AllDependencies(std::string_view bundle) const
{
    // The bundle itself goes in first, so that a circle ends at it, and is taken out afterwards.
    // If a needs b and c, and b needs c and a, the list grows to a, b, c and the result is b, c.
    List<std::string> found { std::string(bundle) };
    Follow(*this, found[0], found);
    found.erase(found.begin());
    return found;
}

}
