#include "engine/storage/Resources.h"

#include <fstream>
#include <iterator>
#include <map>
#include <typeindex>

namespace engine {

FIELDS(Asset, Object, name)

std::optional<Bytes> ReadFile(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    return file ? std::optional(Bytes(std::istreambuf_iterator<char>(file), {})) : std::nullopt;
}

bool IsPlainPath(std::string_view path)
{
    if (path.empty() || path.front() == '/' || path.find_first_of(std::string_view("\\:\0", 3)) != path.npos)
        return false;
    const std::vector<std::string> parts = Split(path, "/");
    return std::none_of(parts.begin(), parts.end(),
        [](const std::string& part) { return part.empty() || part == "." || part == ".."; });
}

struct KnownKind {
    std::vector<std::string> endings;
    AssetKind::Reader read;
};
static auto& Kinds()
{
    static std::map<std::type_index, KnownKind> kinds;
    return kinds;
}

AssetKind::AssetKind(const std::type_info& type, std::vector<std::string> endings, Reader read)
{
    Kinds()[type] = { std::move(endings), read };
}

namespace Resources {

static std::vector<std::string> folders;
static std::map<std::pair<std::type_index, std::string>, Own<Asset>> loaded;

void SetFolders(std::vector<std::string> list) { folders = std::move(list); }

std::optional<Bytes> ReadBytes(std::string_view path)
{
    if (!IsPlainPath(path))
        return std::nullopt;
    for (const std::string& folder : folders) {
        if (std::optional<Bytes> file = ReadFile(folder + "/" + std::string(path)))
            return file;
    }
    return std::nullopt;
}

std::optional<std::string> ReadText(std::string_view path)
{
    const std::optional<Bytes> bytes = ReadBytes(path);
    return bytes ? std::optional(std::string(bytes->begin(), bytes->end())) : std::nullopt;
}

Ptr<Asset> Load(const std::type_info& kind, std::string_view path)
{
    const auto key = std::make_pair(std::type_index(kind), std::string(path));
    if (const auto found = loaded.find(key); found != loaded.end() && found->second)
        return found->second;
    const auto known = Kinds().find(kind);
    if (known == Kinds().end())
        return nullptr;
    for (const std::string& ending : known->second.endings) {
        const std::string file = key.second + ending;
        const std::optional<Bytes> bytes = ReadBytes(file);
        if (!bytes)
            continue;
        Own<Asset> asset = known->second.read(*bytes, file);
        if (asset && asset->name.empty())
            asset->name = path.substr(path.rfind('/') + 1);
        return loaded[key] = std::move(asset);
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

void Clear() { loaded.clear(); }

}

}
