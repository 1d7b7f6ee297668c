#pragma once
#include "engine/storage/Resources.h"
#include "foundation/gearlib/Singleton.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// Files that came with the player, counted for the screens that use them: with its last one, a file leaves the memory.
class ResourceLoader : public GearLib::Singleton<ResourceLoader> {
public:
    template<class T>
    Ptr<T> Load(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> assetContainer = {})
    {
        return Load(typeid(T), baseUI, path, assetContainer).template As<T>();
    }
    void UnUseAllAssetByBaseUI(Ptr<BaseUI> baseUI);
    void UnUseBaseUI(const std::string& assetName); // a screen's template

private:
    struct AssetSingleMode {
        std::string AssetPath;
        Ptr<Component> AssetContaniner; // shows it
    };
    Ptr<Asset> Load(const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container);
    void Unload(const AssetSingleMode& mode);

    Map<Ptr<BaseUI>, List<AssetSingleMode>> AssetPool; // each file once for a screen
};

}
