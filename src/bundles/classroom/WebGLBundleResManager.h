#pragma once
#include "bundles/BundleResManager.h"

namespace QuillbayTemplate {

// As its base, but with the packages of live classes, and with their one lesson for whoever asks for a text.
class WebGLBundleResManager : public BundleResManager {
    HAS_FIELDS
public:
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component> container = {}) override
    {
        return BundleResManager::LoadGameObject(ClassInPath(path), container);
    }
    std::string LoadConfig(const std::string& path) override;
    Ptr<FigureData> LoadSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container = {}) override;

protected:
    BundleLoader& Loader() const override;
};

}
