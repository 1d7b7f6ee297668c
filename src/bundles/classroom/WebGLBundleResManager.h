#pragma once
#include "bundles/BundleResManager.h"

namespace QuillbayTemplate {

// As its base, but with the packages of live classes, and with their one lesson for whoever asks for a text.
class WebGLBundleResManager : public BundleResManager {
    HAS_FIELDS
public:
    std::string LoadConfig(const std::string& path) override;

protected:
    BundleLoader& Loader() const override;
};

}
