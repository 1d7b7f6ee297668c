#pragma once
#include "engine/core/Object.h"
#include "engine/storage/Files.h"

#include <map>
#include <optional>
#include <typeindex>

namespace engine {

// What is loaded by name: pictures, sounds, fonts, figures. Whoever loads it owns it, and everybody else refers to it.
class Asset : public Object {
    HAS_FIELDS
public:
    static constexpr bool IsAsset = true;
    std::string name;

private:
    friend class AssetStore;
    bool takenIn = false; // by another asset
};

// Many assets in one, as an atlas holds sprites. It owns them.
class AssetGroup : public Asset {
    HAS_FIELDS
public:
    virtual Ptr<Asset> Find(std::string_view name) const = 0;
};

// Says once, beside the class, how an asset is made of a file: static const AssetKind kind(typeid(Sprite), { ".png" },
// &ReadSprite); What has no file of its own may stand in a group of its folder: there, typeid(Atlas) and "atlas" find
// the sprites of "Sprites/Common" in the atlas "Sprites/Common/atlas".
struct AssetKind {
    // Null when the file is broken: it has logged why.
    using Reader = std::function<Own<Asset>(Bytes file, const std::string& path)>;
    AssetKind(const std::type_info& type, std::vector<std::string> endings, Reader read);
    AssetKind(const std::type_info& type, std::vector<std::string> endings, Reader read, const std::type_info& group,
        std::string groupName);
};

class TextAsset final : public Asset {
    HAS_FIELDS
public:
    std::string text;
};

// A place with files, and the assets that were made of them, each one once.
class AssetStore {
public:
    virtual std::optional<Bytes> ReadBytes(std::string_view path) const = 0; // none when missing
    virtual bool HasOnlyPackaged(std::string_view) const { return false; } // of this folder: what came with the player
    Ptr<Asset> Load(const std::type_info& kind, std::string_view path);
    // Destroys what was made of a file, unless another asset has taken it in; the next load makes it anew.
    void Drop(std::string_view path);

protected:
    AssetStore();
    ~AssetStore();
    void Close(bool withAssets); // others stay until Resources::Clear

private:
    friend struct AllStores;
    using Key = std::pair<std::type_index, std::string>;
    Ptr<Asset> Find(const std::type_info& kind, std::string_view path);
    Own<Asset> Make(const Key& key);

    std::map<Key, Own<Asset>> loaded;
};

// What came with the player: packaged files, asked for by kind and slash path without ending. After them come the
// open bundles; for what a bundle's own assets refer to, they come first.
namespace Resources {

AssetStore& Packaged(); // without the bundles
void SetFolders(
    std::vector<std::string> folders); // the first one that has the file serves it; Folders::Assets() if none
std::optional<Bytes> ReadBytes(std::string_view path); // with its ending; none when missing
std::optional<std::string> ReadText(std::string_view path);

// Two loads of one name give the same object. Null, without a log line, when there is none.
Ptr<Asset> Load(const std::type_info& kind, std::string_view path);
bool Has(const std::type_info& kind, std::string_view path); // a file for it, broken or not
template<class T>
Ptr<T> Load(std::string_view path)
{
    return Load(typeid(T), path).template As<T>();
}
void Clear();

}

}
