#include "bundles/BundleLoader.h"

#include "bundles/AssetBundleLoader.h"
#include "bundles/BundleUtils.h"
#include "engine/graphics/Atlas.h"
#include "engine/ui/Image.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "screens/SoundManager.h"
#include "screens/stack/UIBaseManager.h"
#include "server/ABDownLoadManager.h"

namespace QuillbayTemplate {

// ---- A package

int AssetBundleContainer::QuoteNum() const
{
    int sum = 0;
    for (const auto& [name, count] : QuoteAssetNumDic)
        sum += count;
    return sum;
}

Ptr<Asset> AssetBundleContainer::LoadAsset(const std::type_info& kind, const std::string& assetName)
{
    const Ptr<Asset> asset = _Bundle ? _Bundle->Load(kind, assetName) : nullptr;
    if (asset)
        UseAsset(assetName);
    return asset;
}

Ptr<Atlas> AssetBundleContainer::GetSpriteAtlasByName(const std::string& atlasName) const
{
    return _Bundle && !atlasName.empty() ? _Bundle->Load<Atlas>(atlasName) : nullptr;
}

bool AssetBundleContainer::UnUseAsset(const std::string& asset)
{
    int* count = QuoteAssetNumDic.Find(asset);
    if (!count) {
        QuillDebug::LogWarning(Format("资源ID： {0}   ----  资源无引用", asset));
        return false;
    }
    if (--*count == 0) {
        QuoteAssetNumDic.Remove(asset);
        if (_Bundle)
            _Bundle->Drop(asset);
    }
    if (QuoteNum() == 0)
        UnLoad();
    return true;
}

void AssetBundleContainer::SetDependencyList(List<Shared<AssetBundleContainer>> dependencyList)
{
    const auto before = std::exchange(QuoteAssetBundles, std::move(dependencyList));
    for (const Shared<AssetBundleContainer>& needed : before) {
        if (_Bundle)
            needed->UnUseAsset(_Bundle->Name());
    }
}

void AssetBundleContainer::UnLoad()
{
    auto& all = AssetBundleLoader::instance().AllBundleList;
    const auto self
        = std::find_if(all.begin(), all.end(), [this](const auto& entry) { return entry.second.get() == this; });
    const Shared<AssetBundleContainer> kept = self == all.end() ? nullptr : self->second;
    if (kept)
        all.Remove(std::string(self->first));
    if (!_Bundle)
        return;
    QuillDebug::Log("卸载bundle name:" + _Bundle->Name());
    SetDependencyList({});
    _Bundle->Unload(true);
}

bool BundleLineUIMode::UnloadThisAsset() const
{
    if (!BundleContainer->UnUseAsset(AssetName)) {
        QuillDebug::LogWarning("这个资源不再这个bundle里面");
        return false;
    }
    if (const Ptr<Image> image = AssetContaniner.As<Image>())
        image->SetSprite(nullptr);
    return true;
}

// ---- Opening packages

OpenBundles& BundleLoader::All() { return AssetBundleLoader::instance().AllBundleList; }

static bool IsThere(const std::string& package) { return Files::Exists(package) || Files::FolderExists(package); }

Ptr<Bundle> BundleLoader::GetAssetBundle(const std::string& name)
{
    QuillDebug::LogWarning("获取bundle " + name);
    if (name.empty()) {
        QuillDebug::LogWarning("加载的bundle名称为空！");
        return nullptr;
    }
    if (const auto* container = All().Find(name))
        return (*container)->Bundle();

    std::string path = FileOf(name);
    if (!ABDataProxy::GetResConItemData(name))
        QuillDebug::LogWarning("初始界面还没有解析本地bundle信息，尝试从本地获取！path:" + path);
    if (!IsThere(path)) {
        QuillDebug::Log("本地没有找到bundle，尝试从streamasset里获取，bundle name:" + name + "---");
        if (!BundleUtils::CanLoadFromStreamingAssets(name)) {
            QuillDebug::LogError("资源不是随包资源：" + name);
            return nullptr;
        }
        path = BundleUtils::GetStreamBundlePath(name);
    }
    QuillDebug::Log("加载本地bundle >>>> name:" + name + "  path:" + path);
    Own<Bundle> bundle = Bundle::Open(path);
    if (!bundle)
        return nullptr;
    const Ptr<Bundle> opened = bundle;
    All()[name] = std::make_shared<AssetBundleContainer>(std::move(bundle));
    return opened;
}

bool BundleLoader::HasBundle(const std::string& name) const
{
    return All().Contains(name) || BundleUtils::CanLoadFromStreamingAssets(name) || IsThere(FileOf(name));
}

void BundleLoader::KeepOpen(const std::string& name)
{
    if (const Shared<AssetBundleContainer> container = All().ValueOr(name))
        container->StayOpen();
}

Ptr<BundleManifest> BundleLoader::MainFest(const std::string& package)
{
    if (const Ptr<Bundle> bundle = GetAssetBundle(package))
        return bundle->Load<BundleManifest>("assetbundlemanifest");
    QuillDebug::LogError("读取清单文件失败！");
    return nullptr;
}

Ptr<Bundle> BundleLoader::LoadAssetBundle(const std::string& name)
{
    const Ptr<Bundle> bundle = GetAssetBundle(name);
    if (!bundle) {
        QuillDebug::LogWarning("找不到这个bundle ，出这个出问题了");
        return nullptr;
    }
    const Shared<AssetBundleContainer> container = All()[name];
    container->isComplete = true;
    const std::string list = MainFestOf(name);
    if (list.empty())
        return bundle;
    const Ptr<BundleManifest> manifest = MainFest(list);
    if (!manifest) {
        QuillDebug::LogWarning("获取主清单文件失败！");
        return nullptr;
    }
    QuillDebug::Log(" >>----- 加载bundle：" + name);
    List<Shared<AssetBundleContainer>> needed;
    for (const std::string& dependency : manifest->AllDependencies(bundle->Name())) {
        QuillDebug::Log(Format("   >>----- 加载{0}的依赖：{1}", name, dependency));
        const Shared<ResConfigItemData> file = ABDataProxy::GetResConItemData(dependency);
        if (file && !Files::Exists(file->LocalFilePath())) {
            QuillDebug::LogError(file->LocalFilePath() + " is not exits!");
            continue;
        }
        if (!GetAssetBundle(dependency))
            continue;
        needed.push_back(All()[dependency]);
        needed.back()->UseAsset(bundle->Name());
    }
    container->SetDependencyList(std::move(needed));
    return bundle;
}

static Task<Ptr<Bundle>> Opened(Ptr<Bundle> bundle) { co_return bundle; }

Task<Ptr<Bundle>> BundleLoader::GetAssetBundleAsync(const std::string& name)
{
    if (name.empty())
        QuillDebug::LogError("GetAssetBundleAsync bundle名称为空！");
    return Opened(GetAssetBundle(name));
}

Task<Ptr<Bundle>> BundleLoader::AsyncLoadAssetBundle(const std::string& name)
{
    const Ptr<Bundle> bundle = LoadAssetBundle(name);
    if (!bundle)
        QuillDebug::LogError(Format("AsyncLoadAssetBundle {0} is not exist!", name));
    return Opened(bundle);
}

// ---- Using assets

static std::string NameOf(const Ptr<BaseUI>& baseUI) { return baseUI ? baseUI->uiName : ""; }

Ptr<Asset> BundleLoader::LoadAssetInBundle(
    const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& resPath, Ptr<Component> assetContaniner)
{
    const Ptr<Asset> asset = LoadAsset(kind, baseUI, resPath, assetContaniner);
    QuillDebug::Log(Format("KiteResManager 获取到的资源 obj:{0} , baseui:{1}  assetPath:{2}", asset ? asset->name : "",
        NameOf(baseUI), resPath));
    return asset;
}

Ptr<Asset> BundleLoader::LoadAsset(
    const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& resPath, Ptr<Component> assetContaniner)
{
    QuillDebug::Log(Format("获取 {0} 的 {1} 资源 ！", NameOf(baseUI), resPath));
    if (resPath.empty()) {
        QuillDebug::LogError("需要加载的资源路径为空，请检查！");
        return nullptr;
    }
    const std::string bundleName = BundleUtils::ResPathCoverToBundleName(resPath);
    const std::string assetName = BundleUtils::ResPathCoverToAssetName(resPath);
    QuillDebug::Log("Bundle 加载路径 = " + bundleName);
    if (bundleName.empty() || assetName.empty() || !IsPlainPath(resPath)) {
        QuillDebug::LogWarning("加载的bundle或asset为空，path:" + resPath);
        return nullptr;
    }
    // One that another package needs may be open already, but then nobody has looked for what it needs itself.
    if (const auto container = All().ValueOr(bundleName); !container || !container->isComplete)
        LoadAssetBundle(bundleName);
    const Shared<AssetBundleContainer> container = All().ValueOr(bundleName);
    if (!container) {
        QuillDebug::LogWarning("没有找到对应 bundle" + resPath);
        return nullptr;
    }
    const Ptr<Asset> asset = container->LoadAsset(kind, assetName);
    if (!asset)
        QuillDebug::LogWarning("bundle包加载不到资源   ---  " + assetName);
    else if (!baseUI)
        QuillDebug::LogWarning("加载的是一个空UI 所以不用 添加引用列表");
    else
        UiBundleContainer[baseUI].push_back({ assetName, container, assetContaniner });
    return asset;
}

void BundleLoader::UnUseAllAssetByBaseUI(Ptr<BaseUI> baseUI)
{
    QuillDebug::Log("卸载掉 " + NameOf(baseUI) + " 的所有相关资源！");
    if (!UiBundleContainer.Contains(baseUI))
        QuillDebug::LogWarning("没有找到对应的UIbundle");
    List<Ptr<BaseUI>> released { baseUI };
    for (const auto& [owner, lines] : UiBundleContainer) {
        if (!owner) // it ended without releasing what it had
            released.push_back(owner);
    }
    for (const Ptr<BaseUI>& owner : released)
        Release(owner);
}

void BundleLoader::Release(const Ptr<BaseUI>& owner)
{
    const List<BundleLineUIMode> lines = UiBundleContainer.ValueOr(owner);
    UiBundleContainer.Remove(owner);
    const Ptr<SoundManager> sounds = owner.As<SoundManager>();
    for (const BundleLineUIMode& line : lines) {
        if (sounds)
            sounds->RemoveFromPool(line.AssetName);
        line.UnloadThisAsset();
    }
}

void BundleLoader::UnUseAssetByBaseUI(Ptr<BaseUI> baseUI, const std::string& assetName)
{
    List<BundleLineUIMode>* lines = UiBundleContainer.Find(baseUI);
    if (!lines)
        return QuillDebug::LogWarning("没有找到对应的UIbundle");
    const auto line = std::find_if(
        lines->begin(), lines->end(), [&](const BundleLineUIMode& one) { return one.AssetName == assetName; });
    if (line != lines->end() && BundleLineUIMode(*line).UnloadThisAsset())
        lines->erase(line);
}

void BundleLoader::UnUseBaseUI(const std::string& assetName)
{
    if (!assetName.empty())
        UnUseAssetByBaseUI(UIBaseManager::Instance(), Files::Name(assetName));
}

// ---- Closing packages

void BundleLoader::OrvixUnload()
{
    QuillDebug::Log("========强制卸载资源！=======");
    QuillDebug::Log(Format(" UiBundleContainer 总数 :{0}", UiBundleContainer.size()));
    for (const auto& [owner, lines] : std::exchange(UiBundleContainer, {})) {
        for (const BundleLineUIMode& line : lines)
            line.UnloadThisAsset();
    }
    for (const auto& [name, container] : std::exchange(All(), {}))
        container->UnLoad();
}

}
