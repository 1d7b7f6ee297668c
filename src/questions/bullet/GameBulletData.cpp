#include "questions/bullet/GameBulletData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(GameBulletData, Record, LimitedTime, ResourcesListData, BgAudio, BulletTimeAudio, BulletOverAudio,
    ProgressBgName, ProgressBgAudio, OptionList, ErrorOptionList, overPanel)
FIELDS(BulletData, GameEventData, GameBulletData)
ALSO_NAMED(GameDataCard, DataGameBaseBullet)

const char* const GameBulletData::jsonStr = R"({
    "BgAudio": "testAudio", "LimitedTime": 60,
    "ResourcesListData": [
        {"ResourcePath": "Figures/Bullet/cannon", "SourceType": 1, "ResourcesType": 1},
        {"ResourcePath": "Figures/Games/sparks", "SourceType": 1, "ResourcesType": 1},
        {"ResourcePath": "Figures/Chick/chick", "SourceType": 1, "ResourcesType": 1},
        {"ResourcePath": "Figures/Bullet/bubble", "SourceType": 1, "ResourcesType": 2},
        {"ResourcePath": "Figures/Games/bubble", "SourceType": 1, "ResourcesType": 2},
        {"ResourcePath": "wideBg", "SourceType": 0, "ResourcesType": 0}
    ]
})";

Shared<GameBulletData> GameBulletData::CreateTestMapData()
{
    const Shared<GameBulletData> sample = ReadRecord<GameBulletData>(jsonStr);
    int number = 0;
    for (const char* word : { "天", "地", "人", "你", "我", "他", "一", "二", "三", "四", "五", "上", "下", "口", "耳",
             "目", "手", "足", "日", "月" }) {
        const std::string name = Format("U1-{0}", ++number);
        sample->OptionList.push_back(std::make_shared<OptionData>(word, name, name, true, "", number));
    }
    for (const char letter : std::string("qwertyuiopasdfghjklz"))
        sample->ErrorOptionList.push_back(std::string(1, letter));
    return sample;
}

// ---- What the game needs

List<Shared<TemplateResourcesData>> BulletData::Figures() const
{
    List<Shared<TemplateResourcesData>> figures = GameBulletData.ResourcesListData;
    std::erase_if(figures, [](const auto& look) { return look->SourceType != QuillbayConstant::SourceType::Spine; });
    return figures;
}

List<std::string> BulletData::GetBgList() const
{
    return ResourceNames::Filled({ BgName, GameBulletData.ProgressBgName });
}

List<std::string> BulletData::GetSpineNameList() const
{
    List<std::string> figures;
    for (const Shared<TemplateResourcesData>& look : Figures())
        ResourceNames::AddNew(figures, { look->ResourcePath });
    return figures;
}

List<std::string> BulletData::GetSpriteNameList() const
{
    return { GameBulletData.overPanel ? GameBulletData.overPanel->BgPanel : "" };
}

List<std::string> BulletData::GetAllAudioNameList() const
{
    List<std::string> sounds { GameBulletData.BgAudio, GameBulletData.BulletTimeAudio, GameBulletData.BulletOverAudio,
        GameBulletData.ProgressBgAudio };
    for (const Shared<TemplateResourcesData>& look : Figures())
        ResourceNames::AddNew(sounds, ResourceNames::SoundsOf(look));
    return sounds;
}

}
