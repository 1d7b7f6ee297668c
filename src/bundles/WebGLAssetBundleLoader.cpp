#include "bundles/WebGLAssetBundleLoader.h"

#include "bundles/StreamStore.h"
#include "launch/LessonData.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

std::string WebGLAssetBundleLoader::FileOf(const std::string& name) const
{
    for (const char* folder : { "Audio", "Sprites", "Svgs" }) {
        if (name == "streamassets-" + Lower(folder))
            return WebGLBundleConstant::StreamResPath() + folder;
    }
    return Files::Join(StreamStore::FolderOf(name), name);
}

std::string WebGLAssetBundleLoader::MainFestOf(const std::string& name)
{
    const std::string archive = StreamStore::ArchiveOf(name);
    return archive.empty() ? LessonConst::MainFestName : archive;
}

}
