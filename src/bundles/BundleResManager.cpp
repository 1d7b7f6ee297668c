#include "bundles/BundleResManager.h"

#include "bundles/BundleUtils.h"
#include "engine/core/Log.h"
#include "engine/scene/Templates.h"
#include "launch/QuillDebug.h"
#include "resources/QuestionFolder.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

FIELDS(BundleResManager, KiteResManager)

Ptr<Asset> BundleResManager::Load(
    const std::type_info& kind, Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container) const
{
    return path.empty() ? nullptr : Loader().LoadAssetInBundle(kind, baseUI, path, container);
}

// Without a word when nobody brought such a package.
template<class T>
Ptr<T> BundleResManager::LoadIfPacked(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    return Loader().HasBundle(BundleUtils::ResPathCoverToBundleName(path))
        ? LoadAssetInAssetBundle<T>(baseUI, path, container)
        : nullptr;
}

Ptr<Sprite> BundleResManager::LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty()) {
        QuillDebug::LogError("加载的Sprite路径为空");
        return nullptr;
    }
    if (path.find("Common/") != path.npos)
        return LoadAssetInAssetBundle<Sprite>(baseUI, "Sprites/" + path, container);
    const std::string folder = QuestionFolder();
    for (const std::string& place : folder.empty() ? List<std::string> { "" } : List<std::string> { folder, "" }) {
        for (const char* kind : { "Sprites/", "SpritesNoAltas/" }) {
            const Ptr<Sprite> found = LoadIfPacked<Sprite>(baseUI, place + kind + path, container);
            if (!found)
                continue;
            Loader().KeepOpen("sprites-course"); // one question after the other takes pictures from it
            return found;
        }
    }
    // A mere name may be a background, which the caller looks for next; a mere folder is an option without a picture.
    if (path.find('/') < path.size() - 1)
        Log::Error("资源不是随包资源：" + path);
    return nullptr;
}

Ptr<AudioClip> BundleResManager::LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty()) {
        QuillDebug::LogError("加载的声音资源路径为空");
        return nullptr;
    }
    const std::string clipPath = "Audio/" + path, folder = QuestionFolder();
    const bool isCommon = clipPath.find("Common/") != clipPath.npos;
    const Ptr<AudioClip> own
        = folder.empty() || isCommon ? nullptr : LoadIfPacked<AudioClip>(baseUI, folder + clipPath, container);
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
    const std::string folder = QuestionFolder(true);
    const Ptr<Sprite> own = folder.empty() ? nullptr : LoadIfPacked<Sprite>(baseUI, folder + path, container);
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
    Loader().UnUseAllAssetByBaseUI(baseUi);
    AssetBundleLoader::instance().UnUseSounds();
}

void BundleResManager::UnUseAssetByBaseUI(Ptr<BaseUI> baseUi, const std::string& assetName)
{
    Loader().UnUseAssetByBaseUI(baseUi, assetName);
}

void BundleResManager::UnUseBaseUI(const std::string& assetName) { Loader().UnUseBaseUI(assetName); }

}
