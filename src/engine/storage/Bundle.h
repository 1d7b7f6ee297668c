#pragma once
#include "engine/storage/Archive.h"
#include "engine/storage/Resources.h"

namespace engine {

struct BundleLabel : Record {
    HAS_FIELDS
    std::string name;
    List<std::string> folders { "" };
};

// A package of assets: a zip archive with a label, "bundle.json", that tells its name and the folders for whose content
// it stands: { "name": "sprites-common", "folders": ["Sprites/Common"] }. Its files have their resource paths; those
// that came with the player, too, need not be in it again. A folder without a label serves as well: it is looked into
// at each load, so files may come and go.
class Bundle final : public Object, private AssetStore {
    HAS_FIELDS
public:
    static Own<Bundle> Open(std::string_view path); // null, after one log line, when it is none

    const std::string& Name() const { return label.name; }

    // By name alone, "star"; null when absent. Assets live as long as the bundle.
    Ptr<Asset> Load(const std::type_info& kind, std::string_view name);
    template<class T>
    Ptr<T> Load(std::string_view name)
    {
        return Load(typeid(T), name).template As<T>();
    }
    void Drop(std::string_view name); // what nobody needs any more, as in Resources.h
    void Unload(bool withAssets); // destroys it; assets that it leaves behind stay until Resources::Clear

protected:
    void BeforeDestroy() override;

private:
    Bundle() = default;
    std::optional<Bytes> ReadBytes(std::string_view path) const override;
    bool HasOnlyPackaged(std::string_view folder) const override;

    std::optional<ArchiveReader> archive; // or else it is
    std::string folder;
    BundleLabel label;
};

// Which bundles need which others: the asset "assetbundlemanifest" of a manifest bundle.
class BundleManifest final : public Asset {
    HAS_FIELDS
public:
    Map<std::string, List<std::string>> dependencies; // the direct ones

    List<std::string> AllDependencies(std::string_view bundle) const; // indirect ones too, in a fixed order
};

}
