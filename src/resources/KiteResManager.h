#pragma once
#include "engine/graphics/Sprite.h"
#include "engine/motion/Figure.h"
#include "engine/sound/AudioClip.h"

namespace engine {
class Atlas;
}

namespace QuillbayTemplate {

using namespace engine;

class BaseUI;
struct DataRemote;
struct ResConfig;

// The one door through which screens load what they show and play, and release it again. Every load is over when the
// call returns, and counts for the screen that owns it; the container is the element that shows a picture, cleared when
// the picture is released. Paths have slashes and no ending. What is missing is null.
class KiteResManager : public Object {
    HAS_FIELDS
public:
    static Ptr<KiteResManager> Instance() { return instance; }
    static void Install(Own<KiteResManager> manager) { instance = std::move(manager); }
    static void ReleaseAll(Ptr<BaseUI> screen); // what the screen has loaded; also when the manager has gone before it

    virtual Ptr<Texture> LoadTexture(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual Ptr<Sprite> LoadSprite(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual Ptr<Sprite> LoadOtherSprite(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual std::string LoadText(const std::string&) { return {}; }
    virtual Ptr<AudioClip> LoadAudioClip(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual void UnUseAllAssetByBaseUI(Ptr<BaseUI>) { }
    virtual void UnUseAssetByBaseUI(Ptr<BaseUI>, const std::string&) { }
    virtual void UnUseBaseUI(const std::string&) { }
    virtual Ptr<Node> LoadGameObject(const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual Ptr<Node> LoadUiPrefab(const std::string& uiName);
    virtual Ptr<Node> LoadFunUiPrefab(const std::string& uiName) { return LoadGameObject("UI/QTypePrefab/" + uiName); }
    virtual Ptr<Node> LoadGameUiPrefab(const std::string& uiName);
    virtual Ptr<Sprite> LoadBgImage(Ptr<BaseUI> baseUI, const std::string& bgName, Ptr<Component> container = {})
    {
        return LoadResourceSprite(baseUI, "BG/" + bgName, container);
    }
    virtual Ptr<Sprite> LoadResourceSprite(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual Ptr<Sprite> LoadCommonSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {});
    virtual Ptr<Sprite> LoadCourseSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {});
    virtual std::string LoadConfig(const std::string&) { return {}; }
    virtual Ptr<Sprite> LoadSvgSprite(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual Ptr<FigureData> LoadSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {});
    virtual Ptr<AudioClip> LoadFunAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {})
    {
        return LoadAudioClip(baseUI, path, container);
    }
    virtual Ptr<Sprite> LoadSceneSprite(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual Ptr<AudioClip> LoadSceneAudio(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual Ptr<Node> LoadSceneUiPrefab(const std::string&) { return nullptr; }
    virtual Ptr<FigureData> LoadSceneSpine(Ptr<BaseUI>, const std::string&, Ptr<Component> = {}) { return nullptr; }
    virtual std::string ClassInPath(const std::string& typePath); // in live classes, each kind of question has a folder

    // The files that were downloaded for this run. The first record under a name stays.
    virtual void RecordResource(Shared<ResConfig> s);
    virtual void RecordResource(const std::string& fileName, Shared<ResConfig> s) { Register(fileName, std::move(s)); }
    virtual void RecordResource(const std::string& fileName, Shared<ResConfig> s, Shared<DataRemote>)
    {
        Register(fileName, std::move(s));
    }
    virtual void ClearResConfig();
    static void Forget(const std::string& fileName);
    static Shared<ResConfig> GetResource(const std::string& fileName) // null when there is none
    {
        return instance ? instance->ResConfigs.ValueOr(fileName) : nullptr;
    }
    static bool HasStreamRes(const std::string& fileName) { return bool(GetResource(fileName)); }

    Ptr<Node> LoadSimplePrefab();
    Ptr<Node> LoadProgressPrefab();
    // The card behind a text option: a wider one when it has several characters.
    Ptr<Sprite> LoadTextBgSprite(Ptr<BaseUI> baseUI, const std::string& text, Ptr<Component> container = {});
    Ptr<Sprite> LoadTextSelectBgSprite(Ptr<BaseUI> baseUI, const std::string& text, Ptr<Component> container = {});
    Ptr<Sprite> LoadSentenceSelectBgSprite(Ptr<BaseUI> baseUI, bool isSelected, Ptr<Component> container = {});

    // The fun activity or game that plays now, told by the lesson loop: its resources lie in folders of their own.
    // After the last one, it is that one for who tries to get the end.
    struct Mode {
        int id = 0;
        std::string name; // "Fun", "Game" or none
    };
    static inline Callback<Mode(bool tryGetEnd)> GetCurrentFunData;
    static inline Callback<std::optional<int>()> GetFirstModeId; // of the lesson's first question, told by it, too

protected:
    // What managers of packaged files have found: atlases by their key, and their sprites by path.
    static inline Map<std::string, Ptr<Atlas>> AtlasDic;
    static inline Map<std::string, Ptr<Sprite>> SpriteList;

    Map<std::string, Shared<ResConfig>> ResConfigs;
    Ptr<Sprite> GetSprite(const std::string& fileName) const; // of a recorded picture

private:
    static std::string GetDirByTemplateID(int templateId); // empty, after a log line, when there is none
    static void Register(const std::string& fileName, Shared<ResConfig> s);
    static inline Own<KiteResManager> instance;
};

}
