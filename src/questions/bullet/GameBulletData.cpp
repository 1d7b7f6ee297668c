#include "questions/bullet/GameBulletData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(GameBulletData, Record, LimitedTime, ResourcesListData, BgAudio, BulletTimeAudio, BulletOverAudio,
    ProgressBgName, ProgressBgAudio)
FIELDS(BulletData, GameEventData, GameBulletData)
ALSO_NAMED(GameDataCard, DataGameBaseBullet)

Shared<TemplateResourcesData> GameBulletData::Look(QuillbayConstant::TemplateResType kind, size_t index) const
{
    for (const Shared<TemplateResourcesData>& look : ResourcesListData) {
        if (look->ResourcesType == kind && !index--)
            return look;
    }
    return nullptr;
}

// ---- What the game needs

List<std::string> BulletData::GetBgList() const
{
    List<std::string> backgrounds;
    ResourceNames::Add(backgrounds, { BgName, GameBulletData.ProgressBgName });
    return backgrounds;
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
    List<std::string> sounds;
    ResourceNames::Add(sounds,
        { GameBulletData.BgAudio, GameBulletData.BulletTimeAudio, GameBulletData.BulletOverAudio,
            GameBulletData.ProgressBgAudio });
    for (const Shared<TemplateResourcesData>& look : GameBulletData.ResourcesListData)
        ResourceNames::AddNew(sounds, ResourceNames::SoundsOf(look));
    return sounds;
}

}
