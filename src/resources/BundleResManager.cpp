#include "resources/BundleResManager.h"

#include "engine/scene/Templates.h"
#include "foundation/ui/UIBaseManager.h"
#include "resources/BundleUtils.h"
#include "server/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(BundleResManager, KiteResManager)

Ptr<Asset> BundleResManager::Load(
    const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty())
        return nullptr;
    const Ptr<Asset> asset = AssetBundleLoader::instance().LoadAssetInBundle(kind, baseUI, path, container);
    QuillDebug::Log(Format("KiteResManager 获取到的资源 obj:{0} , baseui:{1}  assetPath:{2}", asset ? asset->name : "",
        baseUI ? baseUI->uiName : "", path));
    return asset;
}

// "Fun/12/" while activity 12 plays, else nothing.
static std::string QuestionFolder(bool tryGetEnd = false)
{
    const KiteResManager::Mode mode = KiteResManager::GetCurrentFunData(tryGetEnd);
    return mode.id > 0 && !mode.name.empty() ? Format("{0}/{1}/", mode.name, mode.id) : "";
}

// Few activities bring packages for everything, so a missing one is no error.
template<class T>
Ptr<T> BundleResManager::LoadOwn(
    const std::string& folder, Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    const std::string own = folder + path;
    if (folder.empty() || !AssetBundleLoader::instance().HasBundle(BundleUtils::ResPathCoverToBundleName(own)))
        return nullptr;
    return LoadAssetInAssetBundle<T>(baseUI, own, container);
}

Ptr<Sprite> BundleResManager::LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty()) {
        QuillDebug::LogError("加载的Sprite路径为空");
        return nullptr;
    }
    const std::string packed = "Sprites/" + path, loose = "SpritesNoAltas/" + path;
    if (path.find("Common/") != path.npos)
        return LoadAssetInAssetBundle<Sprite>(baseUI, packed, container);
    const std::string folder = QuestionFolder();
    if (const Ptr<Sprite> own = LoadOwn<Sprite>(folder, baseUI, packed, container))
        return own;
    if (const Ptr<Sprite> own = LoadOwn<Sprite>(folder, baseUI, loose, container))
        return own;
    const Ptr<Sprite> shared = LoadAssetInAssetBundle<Sprite>(baseUI, packed, container);
    return shared ? shared : LoadAssetInAssetBundle<Sprite>(baseUI, loose, container);
}

Ptr<AudioClip> BundleResManager::LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty()) {
        QuillDebug::LogError("加载的声音资源路径为空");
        return nullptr;
    }
    const std::string clipPath = "Audio/" + path,
                      folder = clipPath.find("Common/") == path.npos ? QuestionFolder() : "";
    const Ptr<AudioClip> own = LoadOwn<AudioClip>(folder, baseUI, clipPath, container);
    return own ? own : LoadAssetInAssetBundle<AudioClip>(baseUI, clipPath, container);
}

// A template counts for the manager of the screens: it is used until the screen that was made of it is gone.
Ptr<Node> BundleResManager::LoadGameObject(const std::string& path, Ptr<Component> container)
{
    const Ptr<Template> found = LoadAssetInAssetBundle<Template>(UIBaseManager::Instance(), path, container);
    return found ? Ptr<Node>(found->root) : nullptr;
}

// The closing screens still have the last question's background.
Ptr<Sprite> BundleResManager::LoadBgImage(Ptr<BaseUI> baseUI, const std::string& bgName, Ptr<Component> container)
{
    const std::string path = "Sprites/BG/" + bgName;
    const Ptr<Sprite> own = LoadOwn<Sprite>(QuestionFolder(true), baseUI, path, container);
    return own ? own : LoadAssetInAssetBundle<Sprite>(baseUI, path, container);
}

Ptr<Sprite> BundleResManager::LoadSvgSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    return LoadAssetInAssetBundle<Sprite>(baseUI, "Sprites/Svg/" + path, container);
}

Ptr<FigureData> BundleResManager::LoadSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    return LoadAssetInAssetBundle<FigureData>(baseUI, path.empty() ? path : QuestionFolder() + path, container);
}

void BundleResManager::UnUseAllAssetByBaseUI(Ptr<BaseUI> baseUi)
{
    AssetBundleLoader& loader = AssetBundleLoader::instance();
    loader.UnUseAllAssetByBaseUI(baseUi);
    loader.UnUseSounds();
}

void BundleResManager::UnUseAssetByBaseUI(Ptr<BaseUI> baseUi, const std::string& assetName)
{
    AssetBundleLoader::instance().UnUseAssetByBaseUI(baseUi, assetName);
}

void BundleResManager::UnUseBaseUI(const std::string& assetName)
{
    AssetBundleLoader::instance().UnUseBaseUI(assetName);
}

}
