#pragma once
#include "bundles/BundleLoader.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

// Opens packages of the lesson's folder, or those that came with the player. One list tells what each of them needs.
class AssetBundleLoader : public GearLib::Singleton<AssetBundleLoader>, public BundleLoader {
public:
    OpenBundles AllBundleList; // of all loaders

    void UnUseSounds(); // of the sound manager, but for what plays now
    void ForceUnloadFontBundle();

private:
    std::string FileOf(const std::string& name) const override;
    std::string MainFestOf(const std::string& name) override;
};

}
