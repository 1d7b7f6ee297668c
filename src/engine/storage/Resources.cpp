#include "engine/storage/Resources.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <set>

namespace engine {

FIELDS(Asset, Object, name)
FIELDS(AssetGroup, Asset)
FIELDS(TextAsset, Asset, text)

static const AssetKind texts(
    typeid(TextAsset), { "", ".txt", ".json" }, [](const Bytes& file, const std::string&) -> Own<Asset> {
        Own<TextAsset> asset = Make<TextAsset>();
        asset->text = Files::WithoutMark(AsText(file));
        return asset;
    });

struct KnownKind {
    std::vector<std::string> endings;
    AssetKind::Reader read;
    const std::type_info* group = nullptr;
    std::string groupName;
};
static auto& Kinds()
{
    static std::map<std::type_index, KnownKind> kinds;
    return kinds;
}

AssetKind::AssetKind(const std::type_info& type, std::vector<std::string> endings, Reader read)
{
    Kinds()[type] = { std::move(endings), std::move(read) };
}
AssetKind::AssetKind(const std::type_info& type, std::vector<std::string> endings, Reader read,
    const std::type_info& group, std::string groupName)
{
    Kinds()[type] = { std::move(endings), std::move(read), &group, std::move(groupName) };
}

// ---- One place

struct AllStores {
    std::vector<AssetStore*> open; // what came with the player, then the bundles
    AssetStore* making = nullptr; // whose asset is being made just now
    using Assets = std::map<AssetStore::Key, Own<Asset>>;
    std::vector<Assets> left;

    // From whom a store's assets have taken in others, and what it keeps of those who closed before it.
    struct Loans {
        std::set<const AssetStore*> lenders;
        std::vector<std::shared_ptr<Assets>> kept;
    };
    std::map<const AssetStore*, Loans> loans;

    void LeaveToBorrowers(const AssetStore* store, Assets assets)
    {
        const auto own = loans.extract(store);
        const auto lent = std::make_shared<Assets>(std::move(assets));
        for (auto& [borrower, loan] : loans) {
            if (!loan.lenders.erase(store))
                continue;
            loan.kept.push_back(lent);
            if (own) {
                loan.kept.insert(loan.kept.end(), own.mapped().kept.begin(), own.mapped().kept.end());
                loan.lenders.insert(own.mapped().lenders.begin(), own.mapped().lenders.end());
            }
        }
    }

    // In the order in which they are asked. What came with the player outlives the bundles, so it never refers to one.
    std::vector<AssetStore*> InOrder() const
    {
        if (making == open.front())
            return { making };
        std::vector<AssetStore*> order = open;
        if (making) {
            std::erase(order, making);
            std::reverse(order.begin(), order.end());
            order.insert(order.begin(), making);
        }
        return order;
    }

    void Clear()
    {
        for (AssetStore* store : open)
            store->loaded.clear();
        left.clear();
        loans.clear();
    }
};
static AllStores stores;

AssetStore::AssetStore() { stores.open.push_back(this); }
AssetStore::~AssetStore() { Close(true); }

void AssetStore::Close(bool withAssets)
{
    std::erase(stores.open, this);
    auto assets = std::exchange(loaded, {});
    if (!withAssets)
        return stores.left.push_back(std::move(assets));
    std::erase_if(assets, [](const auto& entry) { return !entry.second || !entry.second->takenIn; });
    stores.LeaveToBorrowers(this, std::move(assets));
}

Ptr<Asset> AssetStore::Load(const std::type_info& kind, std::string_view path)
{
    const Ptr<Asset> found = Find(kind, path);
    if (found && stores.making) {
        found->takenIn = true;
        if (stores.making != this && this != stores.open.front())
            stores.loans[stores.making].lenders.insert(this);
    }
    return found;
}

void AssetStore::Drop(std::string_view path)
{
    std::erase_if(loaded,
        [path](const auto& entry) { return entry.first.second == path && (!entry.second || !entry.second->takenIn); });
}

Ptr<Asset> AssetStore::Find(const std::type_info& kind, std::string_view path)
{
    const Key key(kind, path);
    if (const auto found = loaded.find(key); found != loaded.end() && found->second)
        return found->second;
    // An atlas refers to nothing outside its folder, so the same file needs to be in memory only once.
    if (HasOnlyPackaged(Files::Folder(path))) {
        const auto& packaged = stores.open.front()->loaded;
        const auto found = packaged.find(key);
        if (found != packaged.end() && Ptr<Asset>(found->second).As<AssetGroup>())
            return found->second;
    }
    const auto known = Kinds().find(kind);
    if (known == Kinds().end() || !IsPlainPath(path))
        return nullptr;
    if (Own<Asset> made = Make(key))
        return loaded[key] = std::move(made);
    if (!known->second.group)
        return nullptr;
    const Ptr<Asset> group = Load(*known->second.group, Files::Join(Files::Folder(path), known->second.groupName));
    return group ? group.As<AssetGroup>()->Find(Files::Name(path)) : nullptr;
}

Own<Asset> AssetStore::Make(const Key& key)
{
    static std::set<std::pair<AssetStore*, Key>> unfinished;
    const auto [place, isNew] = unfinished.emplace(this, key);
    if (!isNew)
        return nullptr; // it takes in itself
    AssetStore* const outer = std::exchange(stores.making, this);
    Own<Asset> asset;
    const KnownKind& kind = Kinds()[key.first];
    for (const std::string& ending : kind.endings) {
        const std::string file = key.second + ending;
        std::optional<Bytes> bytes = ReadBytes(file);
        if (!bytes)
            continue;
        try {
            asset = kind.read(std::move(*bytes), file);
        } catch (const std::exception& problem) {
            Log::Error(Format("{0}: {1}", file, problem.what()));
        }
        if (asset && asset->name.empty())
            asset->name = Files::Name(key.second);
        break;
    }
    stores.making = outer;
    unfinished.erase(place);
    return asset;
}

// ---- All places

namespace Resources {

static std::vector<std::string> folders;
void SetFolders(std::vector<std::string> list) { folders = std::move(list); }

class PackagedFiles final : public AssetStore {
    std::optional<Bytes> ReadBytes(std::string_view path) const override
    {
        for (const std::string& folder : folders.empty() ? std::vector { Folders::Assets() } : folders) {
            if (std::optional<Bytes> bytes = Files::Read(Files::Join(folder, path)))
                return bytes;
        }
        return std::nullopt;
    }
};
static PackagedFiles packaged;
AssetStore& Packaged() { return packaged; }

std::optional<Bytes> ReadBytes(std::string_view path)
{
    if (!IsPlainPath(path))
        return std::nullopt;
    for (const AssetStore* store : stores.InOrder()) {
        if (std::optional<Bytes> bytes = store->ReadBytes(path))
            return bytes;
    }
    return std::nullopt;
}

std::optional<std::string> ReadText(std::string_view path)
{
    const std::optional<Bytes> bytes = ReadBytes(path);
    return bytes ? std::optional(std::string(Files::WithoutMark(AsText(*bytes)))) : std::nullopt;
}

Ptr<Asset> Load(const std::type_info& kind, std::string_view path)
{
    for (AssetStore* store : stores.InOrder()) {
        if (const Ptr<Asset> found = store->Load(kind, path))
            return found;
    }
    return nullptr;
}

bool Has(const std::type_info& kind, std::string_view path)
{
    const auto known = Kinds().find(kind);
    return known != Kinds().end()
        && std::any_of(known->second.endings.begin(), known->second.endings.end(),
            [&](const std::string& ending) { return ReadBytes(std::string(path) + ending).has_value(); });
}

void Clear() { stores.Clear(); }

}

}
