#pragma once
#include "engine/core/Task.h"
#include "engine/storage/Bundle.h"
#include "foundation/gearlib/Singleton.h"
#include "server/ResConfig.h"

namespace QuillbayTemplate {

struct BundleData {
    std::string name, url;
    uint32_t crc = 0; // its version
    Own<Bundle> bundle; // when it is open
};

// Single packages that came during this run.
class WebGLBundleMsg : public GearLib::Singleton<WebGLBundleMsg> {
public:
    void StroeBundledData(Shared<BundleData> bundleData); // once
    void ClearBundleData();
    Shared<BundleData> GetBundleData(const std::string& name) const; // the first one of this name, or null
    Task<bool> WebGLBundleDownload(Shared<ResConfig> s); // into its folder, and here

private:
    List<Shared<BundleData>> bundlePools;
};

}
