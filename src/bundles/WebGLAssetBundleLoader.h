#pragma once
#include "bundles/BundleLoader.h"
#include "foundation/gearlib/Singleton.h"
#include "server/ABDownLoader.h"

namespace QuillbayTemplate {

// Opens the packages of streamed lessons and of live classes. Each archive of a template or a scene has a list of its
// own, which tells what its packages need. The folders of single files count as packages, too:
// "StreamAssets/Sprites/cat" is a picture.
class WebGLAssetBundleLoader : public GearLib::Singleton<WebGLAssetBundleLoader>, public BundleLoader {
public:
    // One after the other. The progress counts all of them, also those that did not open.
    Task<> AsyncLoadBundleList(List<std::string> pathList, LoadProgressEvent progressCallBack = {});
    void LoadBundleList(const List<std::string>& pathList, LoadProgressEvent progressCallBack = {})
    {
        AsyncLoadBundleList(pathList, std::move(progressCallBack));
    }
    void LoadAllBundle(int qNum); // that the lists of a live class's question name

    // Where a package lies, or would, that was fetched for a live class's question; empty for what is none.
    static std::string GetBundlePathFromName(const std::string& bundleName);

private:
    std::string FileOf(const std::string& name) const override;
    std::string MainFestOf(const std::string& name) override;
};

// The same for who needs only the packages of streamed lessons.
class HomeworkWebGLAssetBundleLoader : public GearLib::Singleton<HomeworkWebGLAssetBundleLoader>, public BundleLoader {
private:
    std::string FileOf(const std::string& name) const override;
    std::string MainFestOf(const std::string& name) override;
};
}
