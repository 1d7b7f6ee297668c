/*
 * Finds sprites, sounds, texts and nodes by trying several places in order and taking the first
 * hit. ResourceManager knows only the packaged files, among them the folder of the activity that
 * is playing; RemoteResManager puts downloaded records and language variants beside these and
 * often falls back to the base class. Sprites that may lie in an atlas go through LoadAtlasSprite,
 * which fills the SpriteList and AtlasDic caches and asks the virtual AtlasPath where the atlas
 * lies.
 */
#include "resources/ResourceManager.h"

#include "engine/graphics/Atlas.h"
#include "engine/scene/Templates.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "resources/QuestionFolder.h"
#include "server/ResConfig.h"

namespace QuillbayTemplate {

FIELDS(ResourceManager, KiteResManager)
FIELDS(RemoteResManager, ResourceManager)

template<class T>
static Ptr<T> LoadFirst(std::initializer_list<std::string> paths)
{
    for (const std::string& path : paths) {
        if (const Ptr<T> found = Resources::Load<T>(path))
            return found;
    }
    return nullptr;
}

static bool IsCommon(const std::string& path) { return path.find("Common/") != path.npos; }

// ---- With the player

// "Common" for "Common/star", but "Game_3_Deck" for "Game/3/Cards/Deck/x".
static std::string AtlasKey(const std::string& path)
{
    const std::vector<std::string> parts = Split(path, "/");
    return parts.size() > 3 && Lower(parts[0]) == "game" ? Format("{0}_{1}_{2}", parts[0], parts[1], parts[3])
                                                         : parts[0];
}

Ptr<Sprite> ResourceManager::LoadAtlasSprite(const std::string& path)
{
    // A miss is stored as null too, but null fails this test, so a sprite that was not found is
    // searched for again at the next call.
    if (const Ptr<Sprite> known = SpriteList.ValueOr(path))
        return known;
    const std::string key = AtlasKey(path);
    // A reference into the map, so the load below fills the cache. An atlas that did not load
    // stays null and is tried again next time.
    Ptr<Atlas>& atlas = AtlasDic[key];
    if (!atlas)
        atlas = Resources::Load<Atlas>(AtlasPath(key));
    Ptr<Sprite> found = atlas ? atlas->Find(Files::Name(path)).As<Sprite>() : nullptr;
    const bool isWhole = path.find("Sprites") != path.npos;
    // "star" is tried as Sprites/star, SpritesNoAltas/star and star. A path that already contains
    // Sprites is tried as it stands, then with that part replaced: Game/3/Sprites/Deck/x becomes
    // Game/3/SpritesNoAltas/Deck/x.
    if (!found)
        found = LoadFirst<Sprite>({ isWhole ? path : "Sprites/" + path,
            isWhole ? Replace(path, "Sprites", "SpritesNoAltas") : "SpritesNoAltas/" + path, path });
    return SpriteList[path] = found;
}

Ptr<Sprite> ResourceManager::LoadSprite(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    const std::string folder = QuestionFolder();
    // With the folder Game/3/ the path Deck/x becomes Game/3/Sprites/Deck/x, whose atlas key is
    // Game_3_Deck. Only when that gives nothing is the shared sprite of the same path used.
    const Ptr<Sprite> own = folder.empty() ? nullptr : LoadAtlasSprite(folder + "Sprites/" + path);
    return own ? own : LoadAtlasSprite(path);
}

Ptr<Sprite> ResourceManager::LoadOtherSprite(Ptr<BaseUI>, const std::string& name, Ptr<Component>)
{
    return LoadAtlasSprite("Other/" + name);
}

std::string ResourceManager::LoadText(const std::string& path)
{
    const Ptr<TextAsset> text = Resources::Load<TextAsset>(path);
    return text ? text->text : "";
}

Ptr<AudioClip> ResourceManager::LoadAudioClip(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    if (path.empty()) {
        QuillDebug::LogError("加载的声音资源路径为空");
        return nullptr;
    }
    // Common sounds belong to no activity. With an empty folder both candidates below are the same
    // path.
    const std::string folder = IsCommon(path) ? "" : QuestionFolder();
    return LoadFirst<AudioClip>({ folder + "Audio/" + path, "Audio/" + path });
}

Ptr<Node> ResourceManager::LoadGameObject(const std::string& path, Ptr<Component>) { return Templates::Load(path); }

Ptr<Sprite> ResourceManager::LoadResourceSprite(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    const std::string folder = QuestionFolder(true);
    // The general folder goes before the activity's own here, the reverse of LoadSprite.
    return folder.empty() ? Resources::Load<Sprite>("Sprites/" + path)
                          : LoadFirst<Sprite>({ "Sprites/" + path, folder + "Sprites/" + path, path });
}

Ptr<Sprite> ResourceManager::LoadSvgSprite(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    QuillDebug::LogWarning("Sprites/Svg/" + path);
    return Resources::Load<Sprite>("Sprites/Svg/" + path);
}

Ptr<AudioClip> ResourceManager::LoadFunAudioClip(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    const std::string folder = QuestionFolder();
    return folder.empty() ? nullptr : Resources::Load<AudioClip>(folder + "Audio/" + path);
}

// ---- Downloaded, or in the lesson's language

static Ptr<AudioClip> Downloaded(const std::string& path)
{
    const Shared<ResConfig> record = KiteResManager::GetResource(Files::Name(path));
    return record ? Ptr<AudioClip>(record->Ac) : nullptr;
}

static std::string Language() { return ToText(LessonData::instance().BusinessLanguage); }

Ptr<Sprite> RemoteResManager::LoadSprite(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    // The language is joined on without a slash: English and Common/star give EnglishCommon/star.
    // Its atlas key EnglishCommon still contains Common, which sends AtlasPath to RemoteTextures.
    return IsCommon(path) ? LoadAtlasSprite(Language() + path) : GetSprite(Files::Name(path));
}

Ptr<AudioClip> RemoteResManager::LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    const std::string place = IsCommon(path) ? Language() + "/" + path : path;
    if (IsCommon(path)) {
        // Common/ding is looked up as Audio/English/Common/ding in an English lesson, and this
        // packaged clip wins over a downloaded one of the same name.
        if (const Ptr<AudioClip> common = Resources::Load<AudioClip>("Audio/" + place))
            return common;
    }
    const Ptr<AudioClip> downloaded = Downloaded(path);
    return downloaded ? downloaded : ResourceManager::LoadAudioClip(baseUI, place, container);
}

Ptr<AudioClip> RemoteResManager::LoadFunAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    // Outside an activity the downloaded clip is not even looked for, and the base method returns
    // null as well.
    const Ptr<AudioClip> downloaded = QuestionFolder().empty() ? nullptr : Downloaded(path);
    return downloaded ? downloaded : ResourceManager::LoadFunAudioClip(baseUI, path, container);
}

std::string RemoteResManager::AtlasPath(const std::string& key) const
{
    return (key.find("Common") != key.npos ? "RemoteTextures/" : "Textures/") + key;
}

Ptr<Node> RemoteResManager::LoadGameObject(const std::string& path, Ptr<Component>)
{
    const Ptr<Node> found = Templates::Load(path);
    // When UI/Menu is not found, UI/English/Menu is tried in an English lesson; substr(3) cuts off
    // the leading "UI/".
    return found || !path.starts_with("UI/") ? found
                                             : Templates::Load(Format("UI/{0}/{1}", Language(), path.substr(3)));
}

Ptr<Sprite> RemoteResManager::LoadResourceSprite(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    const Ptr<Sprite> recorded = GetSprite(Files::Name(path));
    return recorded ? recorded : Resources::Load<Sprite>(QuestionFolder(true) + "Sprites/" + path);
}

std::string RemoteResManager::LoadConfig(const std::string& path)
{
    // The downloaded record carries an extension, the packaged file is asked for without one:
    // Lang/lang_en.txt against Lang/lang_en.
    const Shared<ResConfig> record = GetResource(path + ".txt");
    return record ? record->FileContent : LoadText(path);
}

Ptr<Sprite> RemoteResManager::LoadSvgSprite(Ptr<BaseUI>, const std::string& path, Ptr<Component>)
{
    return GetSprite(Files::Name(path) + ".svg");
}

}
