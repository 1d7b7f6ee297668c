#include "startup/PackagedConfig.h"

#include "bundles/BundleUtils.h"
#include "bundles/classroom/WebGLABDownload.h"
#include "foundation/SecurityUtil.h"
#include "launch/LessonData.h"
#include "server/FPBundleConfigData.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

FIELDS(PreloadRes, engine::Record, qIds)

bool PackagedConfig::Load()
{
    LessonData& lesson = LessonData::instance();
    if (const std::string bundles = BundleUtils::ReadFileFromStreamAssetBundle(LessonConst::FPBundleConfig);
        !bundles.empty())
        lesson.FpBundleConfigData = ReadRecord<FPBundleConfigData>(bundles, LessonConst::FPBundleConfig);
    const std::string config = WeGLLoadManager::LoadGameConfig();
    if (config.empty() || !FromJson(lesson.GameConfig, config, LessonConst::GameconfigName))
        return false;
    SecurityUtil::ivString = lesson.GameConfig.ivString;
    return true;
}

bool PackagedConfig::HasContentServers() { return !ServerUrlManager::EnvServerDownUrl().empty(); }

}
