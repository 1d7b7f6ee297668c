#include "questions/bullet/GameBulletData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(GameBulletData, Record, LimitedTime, ResourcesListData, BgAudio, BulletTimeAudio, BulletOverAudio,
    ProgressBgName, ProgressBgAudio)
FIELDS(BulletData, GameEventData, GameBulletData)
ALSO_NAMED(GameDataCard, DataGameBaseBullet)

// ---- What the game needs

List<std::string> BulletData::GetBgList() const
{
    return ResourceNames::Filled({ BgName, GameBulletData.ProgressBgName });
}

List<std::string> BulletData::GetSpineNameList() const
{
    List<std::string> figures;
    for (const Shared<TemplateResourcesData>& look : GameBulletData.ResourcesListData)
        ResourceNames::AddNew(figures, { look->ResourcePath });
    return figures;
}

List<std::string> BulletData::GetAllAudioNameList() const
{
    List<std::string> sounds = ResourceNames::Filled({ GameBulletData.BgAudio, GameBulletData.BulletTimeAudio,
        GameBulletData.BulletOverAudio, GameBulletData.ProgressBgAudio });
    for (const Shared<TemplateResourcesData>& look : GameBulletData.ResourcesListData)
        ResourceNames::AddNew(sounds, ResourceNames::SoundsOf(look));
    return sounds;
}

}
