#pragma once
#include "engine/core/Object.h"

#include <optional>
#include <typeinfo>

namespace engine {

// What is loaded by name: pictures, sounds, fonts, figures. Whoever loads it owns it, and everybody else refers to it.
class Asset : public Object {
    HAS_FIELDS
public:
    static constexpr bool IsAsset = true;
    std::string name;
};

// Says once, beside the class, how an asset is made of a file: static const AssetKind kind(typeid(Sprite), { ".png" },
// &ReadSprite);
struct AssetKind {
    using Reader
        = Own<Asset> (*)(const Bytes& file, const std::string& path); // null when the file is broken: it has logged why
    AssetKind(const std::type_info& type, std::vector<std::string> endings, Reader read);
};

// The packaged, read-only store: files in folders, asked for by kind and slash path without ending.
namespace Resources {

void SetFolders(std::vector<std::string> folders); // the first one that has the file serves it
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

std::optional<Bytes> ReadFile(const std::string& path); // any file; none when it cannot be read

// A relative path that stays below its folder, whatever a server or a lesson calls its files.
bool IsPlainPath(std::string_view path);

}
