#include "bundles/AssetBundleLoader.h"

#include "bundles/ABUtils.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "screens/SoundManager.h"
#include "server/ABDownLoadManager.h"

namespace QuillbayTemplate {

std::string AssetBundleLoader::FileOf(const std::string& name) const
{
    const Shared<ResConfigItemData> file = ABDataProxy::GetResConItemData(name);
    return file ? file->LocalFilePath() : Files::Join(ABUtils::LocalLessonPath(), name);
}

// The downloaded one, once there is a lesson that has it.
std::string AssetBundleLoader::MainFestOf(const std::string&)
{
    const Shared<ABDownLoadConfigData> config = ABDownLoadManager::instance().DownLoadConfigData;
    if (!config || config->AssetBundleManifestName.empty()) {
        QuillDebug::Log("从随包资源中获取清单文件");
        return LessonConst::MainFestName;
    }
    QuillDebug::Log("从沙盒路径中获取清单文件");
    const Shared<AssetBundleContainer> packaged = AllBundleList.ValueOr(LessonConst::MainFestName);
    if (packaged && packaged->QuoteNum() == 0)
        packaged->UnLoad();
    return config->AssetBundleManifestName;
}

void AssetBundleLoader::UnUseSounds()
{
    for (auto& [owner, lines] : UiBundleContainer) {
        const Ptr<SoundManager> sounds = owner.As<SoundManager>();
        if (!sounds)
            continue;
        std::erase_if(lines, [&sounds](const BundleLineUIMode& line) {
            if (!sounds->GetAudioCodeByAudioName(line.AssetName).empty())
                return false;
            sounds->RemoveFromPool(line.AssetName);
            return line.UnloadThisAsset();
        });
    }
}

void AssetBundleLoader::ForceUnloadFontBundle()
{
    const OpenBundles all = AllBundleList;
    for (const auto& [name, container] : all) {
        if (name.starts_with("fonts-"))
            container->UnLoad();
    }
}

}
