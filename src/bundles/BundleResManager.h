#pragma once
#include "bundles/AssetBundleLoader.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

// Takes everything from packages. What a fun activity or a game brings itself comes before what all lessons share.
class BundleResManager : public KiteResManager {
    HAS_FIELDS
public:
    Ptr<Sprite> LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<AudioClip> LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadBgImage(Ptr<BaseUI> baseUI, const std::string& bgName, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadSvgSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<FigureData> LoadSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadSceneSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override
    {
        return LoadBgImage(baseUI, path, container);
    }

    void UnUseAllAssetByBaseUI(Ptr<BaseUI> baseUi) override;
    void UnUseAssetByBaseUI(Ptr<BaseUI> baseUi, const std::string& assetName) override;
    void UnUseBaseUI(const std::string& assetName) override;

protected:
    virtual BundleLoader& Loader() const { return AssetBundleLoader::instance(); }

    template<class T>
    Ptr<T> LoadAssetInAssetBundle(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {})
    {
        return Load(typeid(T), baseUI, path, container).template As<T>();
    }

private:
    Ptr<Asset> Load(
        const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container) const;
    template<class T>
    Ptr<T> LoadIfPacked(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container);
};

}
