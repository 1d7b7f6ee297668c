#include "bundles/classroom/WebGLBundleResManager.h"

#include "bundles/WebGLAssetBundleLoader.h"
#include "bundles/classroom/WebGLABDownload.h"

namespace QuillbayTemplate {

FIELDS(WebGLBundleResManager, BundleResManager)

std::string WebGLBundleResManager::LoadConfig(const std::string&)
{
    return ABDownLoadManagerWebGL::instance().LessonConfig;
}

// An activity's figures come with the player, others with the lesson.
Ptr<FigureData> WebGLBundleResManager::LoadSpine(Ptr<BaseUI> baseUI, const std::string& path, Ptr<Component> container)
{
    const Ptr<FigureData> packaged = KiteResManager::LoadSpine(baseUI, path, container);
    return packaged ? packaged : BundleResManager::LoadSpine(baseUI, path, container);
}

BundleLoader& WebGLBundleResManager::Loader() const { return WebGLAssetBundleLoader::instance(); }

}
