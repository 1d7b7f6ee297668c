#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Component.h"
#include "engine/storage/Bundle.h"
#include "foundation/IOrvixUnLoad.h"

namespace engine {
class Atlas;
}

namespace QuillbayTemplate {

using namespace engine;

class BaseUI;

// An open package, and how often each of its assets is in use. A package that needs this one counts as a user, too.
// With its last user it closes, and what was loaded from it is gone.
class AssetBundleContainer {
public:
    explicit AssetBundleContainer(Own<Bundle> bundle) : _Bundle(std::move(bundle)) { }

    Ptr<engine::Bundle> Bundle() const { return _Bundle; }
    int QuoteNum() const;

    Ptr<Asset> LoadAsset(const std::type_info& kind, const std::string& assetName); // counts it when it is there
    Ptr<Atlas> GetSpriteAtlasByName(const std::string& atlasName) const; // not counted
    void UseAsset(const std::string& assetName) { ++QuoteAssetNumDic[assetName]; }
    bool UnUseAsset(const std::string& asset); // false when it was not in use
    void StayOpen() { QuoteAssetNumDic[""] = 1; } // until all packages close
    void SetDependencyList(List<Shared<AssetBundleContainer>> dependencyList); // they count already

    void UnLoad(); // whoever uses it

    bool isComplete = false; // what it needs was looked up

private:
    Own<engine::Bundle> _Bundle;
    List<Shared<AssetBundleContainer>> QuoteAssetBundles; // that it needs
    Map<std::string, int> QuoteAssetNumDic;
};

// One use of an asset by a screen.
struct BundleLineUIMode {
    std::string AssetName;
    Shared<AssetBundleContainer> BundleContainer;
    Ptr<Component> AssetContaniner; // shows it

    bool UnloadThisAsset() const;
};

using OpenBundles = Map<std::string, Shared<AssetBundleContainer>>; // by the name under which each was asked for

// Opens packages, and those that they need. Knows what each screen uses, so that a package closes with its last screen.
// Where packages lie, and which list tells what one needs, is each loader's own.
class BundleLoader : public IOrvixUnLoad {
public:
    // Counted for the screen; null, after log lines, when it is missing.
    Ptr<Asset> LoadAssetInBundle(
        const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& resPath, Ptr<Component> assetContaniner);
    template<class T>
    Ptr<T> LoadAssetInBundle(Ptr<BaseUI> baseUI, const std::string& resPath, Ptr<Component> assetContaniner = {})
    {
        return LoadAssetInBundle(typeid(T), baseUI, resPath, assetContaniner).template As<T>();
    }
    void UnUseAllAssetByBaseUI(Ptr<BaseUI> baseUI);
    void UnUseAssetByBaseUI(Ptr<BaseUI> baseUI, const std::string& assetName); // one use
    void UnUseBaseUI(const std::string& assetName); // a screen's template

    Ptr<Bundle> GetAssetBundle(const std::string& name); // alone
    Ptr<Bundle> LoadAssetBundle(const std::string& name); // with those that it needs
    // The same for who awaits it. A package opens at once all the same.
    Task<Ptr<Bundle>> GetAssetBundleAsync(const std::string& name);
    Task<Ptr<Bundle>> AsyncLoadAssetBundle(const std::string& name);
    bool HasBundle(const std::string& name) const; // without opening it
    void KeepOpen(const std::string& name); // whether screens use it or not; nothing when it is closed

    void OrvixUnload() override; // everything

protected:
    virtual std::string FileOf(const std::string& name) const = 0; // where a downloaded package lies, or would
    // The package that tells what this one needs; empty for one that needs nothing.
    virtual std::string MainFestOf(const std::string& name) = 0;

    Map<Ptr<BaseUI>, List<BundleLineUIMode>> UiBundleContainer;

private:
    static OpenBundles& All();
    Ptr<Asset> LoadAsset(
        const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& resPath, Ptr<Component> assetContaniner);
    void Release(const Ptr<BaseUI>& owner);
    Ptr<BundleManifest> MainFest(const std::string& package);
};

}
