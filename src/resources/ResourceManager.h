#pragma once
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

// Takes everything from the files that came with the player, without packages. Nothing is counted: these files stay.
class ResourceManager : public KiteResManager {
    HAS_FIELDS
public:
    Ptr<Sprite> LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadOtherSprite(Ptr<BaseUI> baseUI, const std::string& name, Ptr<Component> container = {}) override;
    std::string LoadText(const std::string& path) override;
    Ptr<AudioClip> LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadResourceSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    std::string LoadConfig(const std::string& path) override { return LoadText(path); }
    Ptr<Sprite> LoadSvgSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<AudioClip> LoadFunAudioClip(
        Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;

protected:
    Ptr<Sprite> LoadAtlasSprite(const std::string& path); // from an atlas, or a file of its own
    virtual std::string AtlasPath(const std::string& key) const { return "Textures/" + key; }
};

// Before these come the files that were downloaded for this run, and what was made for the lesson's language.
class RemoteResManager : public ResourceManager {
    HAS_FIELDS
public:
    Ptr<Sprite> LoadSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<AudioClip> LoadAudioClip(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component> container = {}) override;
    Ptr<Sprite> LoadResourceSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    std::string LoadConfig(const std::string& path) override;
    Ptr<Sprite> LoadSvgSprite(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;
    Ptr<AudioClip> LoadFunAudioClip(
        Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;

protected:
    std::string AtlasPath(const std::string& key) const override;
};

}
