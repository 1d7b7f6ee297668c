#include "bundles/ResourceLoader.h"

#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

Ptr<Asset> ResourceLoader::Load(
    const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (!baseUI) {
        QuillDebug::LogWarning("加载的是一个空UI");
        return nullptr;
    }
    const Ptr<Asset> asset = Resources::Packaged().Load(kind, path);
    List<AssetSingleMode>& used = AssetPool[baseUI];
    const bool isKnown = std::any_of(
        used.begin(), used.end(), [&path](const AssetSingleMode& mode) { return mode.AssetPath == path; });
    if (asset && !isKnown)
        used.push_back({ path, container });
    return asset;
}

void ResourceLoader::Unload(const AssetSingleMode& mode)
{
    if (const Ptr<Image> image = mode.AssetContaniner.As<Image>())
        image->SetSprite(nullptr);
    for (const auto& [screen, used] : AssetPool) {
        if (std::any_of(used.begin(), used.end(),
                [&mode](const AssetSingleMode& other) { return other.AssetPath == mode.AssetPath; }))
            return;
    }
    Resources::Packaged().Drop(mode.AssetPath);
}

void ResourceLoader::UnUseAllAssetByBaseUI(Ptr<BaseUI> baseUI)
{
    QuillDebug::Log(Format(" ==============  卸载资源 {0} ", baseUI ? baseUI->uiName : ""));
    const List<AssetSingleMode> used = AssetPool.ValueOr(baseUI);
    AssetPool.Remove(baseUI);
    for (const AssetSingleMode& mode : used)
        Unload(mode);
}

void ResourceLoader::UnUseBaseUI(const std::string& assetName)
{
    List<AssetSingleMode>* used = AssetPool.Find(UIBaseManager::Instance());
    const std::string name = Files::Name(assetName);
    if (!used || name.empty())
        return;
    const auto last = std::partition(used->begin(), used->end(),
        [&name](const AssetSingleMode& mode) { return Files::Name(mode.AssetPath) != name; });
    const List<AssetSingleMode> released(last, used->end());
    used->erase(last, used->end());
    for (const AssetSingleMode& mode : released)
        Unload(mode);
}

}
