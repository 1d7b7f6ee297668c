#include "bundles/classroom/WebGLBundleResManager.h"

#include "bundles/WebGLAssetBundleLoader.h"
#include "bundles/classroom/WebGLABDownload.h"

namespace QuillbayTemplate {

FIELDS(WebGLBundleResManager, BundleResManager)

std::string WebGLBundleResManager::LoadConfig(const std::string&)
{
    return ABDownLoadManagerWebGL::instance().LessonConfig;
}

BundleLoader& WebGLBundleResManager::Loader() const { return WebGLAssetBundleLoader::instance(); }

}
