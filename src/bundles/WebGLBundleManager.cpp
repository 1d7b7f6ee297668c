#include "bundles/WebGLBundleManager.h"

#include "bundles/BundleUtils.h"
#include "bundles/StreamStore.h"
#include "data/DataSimple.h"
#include "data/LessonConfig.h"
#include "engine/graphics/Atlas.h"
#include "engine/net/Address.h"
#include "engine/scene/Templates.h"
#include "launch/QuillDebug.h"
#include "screens/stack/UIBaseManager.h"
#include "server/ResConfig.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

FIELDS(WebGLBundleManager, KiteResManager)

// ---- Packages

// "t/101/2/"; empty while no question plays.
static std::string TemplateFolder()
{
    const Shared<QuillAIBase> entry = WebGLBundleManager::GetCurrentData();
    const Shared<DataBase> data = entry ? entry->Data : nullptr;
    Shared<DataSimple> question = data.As<DataSimple>();
    if (!question && data && !data->GetMode().second.empty())
        question = data->GetSimpleData(0);
    return question ? Format("t/{0}/{1}/", question->TemplateType, question->PanelType) : "";
}

static std::string SceneFolder()
{
    const Shared<QuillAIBase> entry = WebGLBundleManager::GetCurrentData();
    return entry && entry->Data ? Format("s/{0}/", entry->SceneId) : "";
}

// A question has one package of each kind, so "Audio/Common/right" is "t/101/2/Audio/right" there.
static std::string Inside(const std::string& folder, const std::string& path)
{
    const std::vector<std::string> parts = Split(path, "/");
    return folder.empty() || parts.size() < 3 ? folder + path
                                              : folder + Replace(path, parts[parts.size() - 2] + "/", "");
}

// Without a word when nobody brought such a package.
template<class T>
static Ptr<T> Load(const Ptr<BaseUI>& baseUI, const std::string& path, const Ptr<Component>& container)
{
    WebGLAssetBundleLoader& loader = WebGLAssetBundleLoader::instance();
    return loader.HasBundle(BundleUtils::ResPathCoverToBundleName(path))
        ? loader.LoadAssetInBundle<T>(baseUI, path, container)
        : nullptr;
}

template<class T>
static Ptr<T> LoadFromQuestion(const Ptr<BaseUI>& baseUI, const std::string& path, const Ptr<Component>& container)
{
    const Ptr<T> found = Load<T>(baseUI, Inside(TemplateFolder(), path), container);
    return found ? found : Load<T>(baseUI, Inside(SceneFolder(), path), container);
}

// What all questions share need not be in their packages: the player has it, too.
template<class T>
static Ptr<T> LoadShared(
    const Ptr<BaseUI>& baseUI, const char* kind, const std::string& path, const Ptr<Component>& container)
{
    return path.starts_with("Common/") ? Load<T>(baseUI, kind + path, container) : nullptr;
}

// ---- Single files

// Without its ending, if it still has one: what is left of "cat.v2.png" isn't "cat".
static std::string NameOf(const std::string& path)
{
    const std::string file = FileNameOf(path);
    return StreamStore::FileFor(file).empty() ? file : Files::Stem(file);
}

template<class T>
static Ptr<T> LoadFile(
    const Ptr<BaseUI>& baseUI, const char* folder, const std::string& name, const Ptr<Component>& container)
{
    const std::string file = StreamStore::NameOnDisk(name);
    return Files::Exists(Format("{0}{1}/{2}", WebGLBundleConstant::StreamResPath(), folder, file))
        ? Load<T>(baseUI, Format("StreamAssets/{0}/{1}", folder, Files::Stem(file)), container)
        : nullptr;
}

std::string WebGLBundleManager::SceneFontLocalPath() { return Folders::Cache() + "/Common/Font/"; }

std::string WebGLBundleManager::CombinePath(const std::string& path, const std::type_info& kind)
{
    static const std::pair<const std::type_info&, const char*> endings[]
        = { { typeid(Template), ".prefab" }, { typeid(Sprite), ".png" }, { typeid(AudioClip), ".mp3" },
              { typeid(TextAsset), ".txt" }, { typeid(Atlas), ".spriteatlas" } };
    for (const auto& [type, ending] : endings) {
        if (type == kind)
            return path + ending;
    }
    return path;
}

// ---- The manager

Ptr<Texture> WebGLBundleManager::LoadTexture(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    QuillDebug::Log("加载texture:" + path);
    const std::string file = NameOf(path) + ".png";
    if (const Shared<ResConfig> record = GetResource(file))
        return record->Sp ? record->Sp->texture : Ptr<Texture>(record->texture);
    return LoadFile<Texture>(baseUI, "Sprites", file, container);
}

Ptr<Sprite> WebGLBundleManager::LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    QuillDebug::Log("加载sprites:" + path);
    const std::string file = NameOf(path) + ".png";
    if (const Ptr<Sprite> recorded = GetSprite(file))
        return recorded;
    if (const Ptr<Sprite> single = LoadFile<Sprite>(baseUI, "Sprites", file, container))
        return single;
    const Ptr<Sprite> own = Load<Sprite>(baseUI, Inside(TemplateFolder(), "sprites/" + path), container);
    return own ? own : LoadShared<Sprite>(baseUI, "Sprites/", path, container);
}

// A background usually comes with its scene, and else with the player.
Ptr<Sprite> WebGLBundleManager::LoadBgImage(Ptr<BaseUI> baseUI, const std::string& bgName, Ptr<Component> container)
{
    const Ptr<Sprite> found = LoadSprite(baseUI, bgName, container);
    return found ? found : LoadSceneSprite(baseUI, bgName, container);
}

Ptr<AudioClip> WebGLBundleManager::LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    if (path.empty()) {
        QuillDebug::Log("加载的声音资源路径为空");
        return nullptr;
    }
    const std::string file = NameOf(path) + ".mp3";
    if (const Shared<ResConfig> record = GetResource(file))
        return record->Ac;
    if (const Ptr<AudioClip> single = LoadFile<AudioClip>(baseUI, "Audio", file, container))
        return single;
    if (const std::string stored = StreamStore::FileFor(file); Files::Exists(stored))
        QuillDebug::Log("读取本地音效出错! " + stored);
    const Ptr<AudioClip> own = LoadFromQuestion<AudioClip>(baseUI, "Audio/" + path, container);
    return own ? own : LoadShared<AudioClip>(baseUI, "Audio/", path, container);
}

// A package without its screen still has a question: the player's own screen of that name shows it. The current layout
// of a screen needs no folder, and shows more of what the server says.
Ptr<Node> WebGLBundleManager::LoadGameObject(const std::string& path, Ptr<Component> container)
{
    QuillDebug::Log("加载预设  --  " + path);
    const Ptr<BaseUI> screens = UIBaseManager::Instance();
    const std::string name = BundleSpecialRule::FpAsset(path) ? path : "UI/" + Files::Stem(path);
    for (const std::string& place : { Inside(TemplateFolder(), name), name, path }) {
        if (const Ptr<Template> found = Load<Template>(screens, place, container))
            return found->root;
    }
    return nullptr;
}

std::string WebGLBundleManager::LoadConfig(const std::string& path)
{
    for (const std::string& name : { path, path + ".txt" }) {
        if (const Shared<ResConfig> record = GetResource(name))
            return record->FileContent;
    }
    for (const std::string& name : { path, path + ".txt" }) {
        const std::string file = WebGLBundleConstant::StreamResPath() + "Svgs/SvgData/" + name;
        if (IsPlainPath(name) && Files::Exists(file))
            return Files::ReadText(file);
    }
    const Ptr<TextAsset> packaged = Resources::Load<TextAsset>(path);
    return packaged ? packaged->text : "";
}

Ptr<Sprite> WebGLBundleManager::LoadSvgSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    const std::string file = Files::Name(path) + ".png";
    const Shared<ResConfig> record = GetResource(file);
    return record ? Ptr<Sprite>(record->Sp) : LoadFile<Sprite>(baseUI, "Svgs", file, container);
}

Ptr<FigureData> WebGLBundleManager::LoadSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    const std::string name = "Spine/" + NameOf(path);
    const Ptr<FigureData> found = Load<FigureData>(baseUI, Inside(SceneFolder(), name), container);
    const Ptr<FigureData> own = found ? found : Load<FigureData>(baseUI, Inside(TemplateFolder(), name), container);
    return own ? own : Resources::Load<FigureData>(path);
}

Ptr<Sprite> WebGLBundleManager::LoadSceneSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    const Ptr<Sprite> own = Load<Sprite>(baseUI, Inside(SceneFolder(), "sprites/" + path), container);
    return own ? own : Load<Sprite>(baseUI, "Sprites/BG/" + NameOf(path), container);
}

void WebGLBundleManager::UnUseAllAssetByBaseUI(Ptr<BaseUI> baseUi)
{
    WebGLAssetBundleLoader::instance().UnUseAllAssetByBaseUI(baseUi);
}

void WebGLBundleManager::UnUseAssetByBaseUI(Ptr<BaseUI> baseUi, const std::string& assetName)
{
    WebGLAssetBundleLoader::instance().UnUseAssetByBaseUI(baseUi, assetName);
}

void WebGLBundleManager::UnUseBaseUI(const std::string& assetName)
{
    WebGLAssetBundleLoader::instance().UnUseBaseUI(assetName);
}

}
