#pragma once
#include "bundles/WebGLBundleManager.h"
#include "server/ResConfigData.h"

namespace QuillbayTemplate {

// Takes what a live class's question needs from what was recorded for this run, and from the packages of its template
// and its scene.
class ClassInRunTimeResManager : public WebGLBundleManager {
    HAS_FIELDS
public:
    // Below the folder that the system may empty.
    static std::string BundleFullLocalPath(); // of the lesson's texts
    static std::string SceneBundleMiddleLocalPath(int64_t sceneId = -1); // without one, of the question that plays
    static std::string SceneBundleFullLocalPath() { return Folders::Cache() + SceneBundleMiddleLocalPath(); }
    static std::string TemplateBundleLocalPath(const std::string& dirName);

    Ptr<Sprite> LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<AudioClip> LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Node> LoadUiPrefab(const std::string& uiName) override { return LoadGameObject(uiName); }
    Ptr<Sprite> LoadBgImage(Ptr<BaseUI> baseUI, const std::string& bgName, Ptr<Component> container = {}) override
    {
        return LoadSprite(baseUI, bgName, container);
    }
    Ptr<Sprite> LoadCommonSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override
    {
        return LoadSprite(baseUI, path, container);
    }
    Ptr<Sprite> LoadCourseSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override
    {
        return LoadSprite(baseUI, path, container);
    }
    std::string LoadConfig(const std::string& path) override;
    Ptr<Sprite> LoadSvgSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<FigureData> LoadSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadSceneSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override
    {
        return LoadSprite(baseUI, "s/" + path, container);
    }
    Ptr<AudioClip> LoadSceneAudio(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Node> LoadSceneUiPrefab(const std::string& uiName) override { return LoadUiPrefab("s/" + uiName); }
    Ptr<FigureData> LoadSceneSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override
    {
        return LoadSpine(baseUI, "s/" + path, container);
    }

    // The lesson of a question is stored in its folder.
    void RecordResource(const std::string& fileName, Shared<ResConfig> s, Shared<DataRemote> remoteData) override;
    using KiteResManager::RecordResource;

    // What the archives of the question's template and its scene have brought: by archive, once each.
    void InitTemplateBundlePath();
    void InitSceneBundlePath();
    const Map<std::string, List<BuildResConfigItemData>>& TemplateTypeDir() const { return _templateTypeDir; }

private:
    static std::string CombinePath(const std::string& path, const char* kind);
    void ReadList(const std::string& archive);

    Map<std::string, List<BuildResConfigItemData>> _templateTypeDir;
};

}
