#pragma once
#include "bundles/BundleLoader.h"
#include "foundation/gearlib/Singleton.h"
#include "server/ABDownLoader.h"

namespace QuillbayTemplate {

// Opens the packages of streamed lessons. Each archive of a template or a scene has a list of its own, which tells what
// its packages need. The folders of single files count as packages, too: "StreamAssets/Sprites/cat" is a picture.
class WebGLAssetBundleLoader : public GearLib::Singleton<WebGLAssetBundleLoader>, public BundleLoader {
public:
    // One after the other. The progress counts all of them, also those that did not open.
    void LoadBundleList(const List<std::string>& pathList, LoadProgressEvent progressCallBack = {});
    void LoadAllBundle(int qNum); // that the lists of a live class's question name

private:
    std::string FileOf(const std::string& name) const override;
    std::string MainFestOf(const std::string& name) override;
};

}
