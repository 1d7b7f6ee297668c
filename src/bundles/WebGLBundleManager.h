#pragma once
#include "bundles/WebGLAssetBundleLoader.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

struct QuillAIBase;

// Takes everything of a streamed lesson from what was recorded for this run, from the single files on the device, and
// from the packages of the question's template and scene.
class WebGLBundleManager : public KiteResManager {
    HAS_FIELDS
public:
    static inline Callback<Shared<QuillAIBase>()> GetCurrentData; // the entry that plays, told by the lesson loop

    static std::string SceneFontLocalPath(); // of live classes' fonts
    static std::string CombinePath(const std::string& path, const std::type_info& kind); // with its kind's ending

    Ptr<Texture> LoadTexture(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<AudioClip> LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadBgImage(Ptr<BaseUI> baseUI, const std::string& bgName, Ptr<Component> container = {}) override;
    std::string LoadConfig(const std::string& path) override;
    Ptr<Sprite> LoadSvgSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<FigureData> LoadSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadSceneSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;

    void UnUseAllAssetByBaseUI(Ptr<BaseUI> baseUi) override;
    void UnUseAssetByBaseUI(Ptr<BaseUI> baseUi, const std::string& assetName) override;
    void UnUseBaseUI(const std::string& assetName) override;
};

}
