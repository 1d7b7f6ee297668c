#include "questions/memory/MemoryGameData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(CardData, Record, Description, ResourcesIDList, PrefabName, LimitedTime, MountType, StartTsAudio, BgAudio,
    OverAudio, cardQuestion, overPanel, ProgressBgName, ProgressBgAudio, BareelAudio)
FIELDS(CardGameEventData, GameEventData, CardData)
FIELDS(BareelData, CardGameEventData)
ALSO_NAMED(CardData, GameBareelData)
ALSO_NAMED(GameDataCard, DataGameBaseBareel)
ALSO_NAMED(DataSimple, DataCardGame)

BareelData::BareelData()
{
    CardData.overPanel = std::make_shared<OverPanel>(
        "Bareel/bg-mutongzairu-1", "Bareel/ico-mutong-zaiwan-1", "Bareel/ico-mutong-jixu-1");
}

Shared<TemplateResourcesData> CardData::Look(size_t index) const
{
    return index < ResourcesIDList.size() ? ResourcesIDList[index] : nullptr;
}

// ---- What the game needs

List<std::string> CardGameEventData::GetBgList() const
{
    return ResourceNames::Filled({ BgName, CardData.ProgressBgName });
}

List<std::string> CardGameEventData::GetSpineNameList() const
{
    List<std::string> figures;
    for (const Shared<TemplateResourcesData>& look : CardData.ResourcesIDList)
        figures.push_back(look->ResourcePath);
    return figures;
}

List<std::string> CardGameEventData::GetSpriteNameList() const
{
    List<std::string> pictures;
    for (const Shared<DataGameQuestion>& question : CardData.cardQuestion) {
        for (const Shared<OptionData>& option : question->OptionDataList)
            ResourceNames::Add(pictures, { option->PicName });
    }
    return pictures;
}

List<std::string> BareelData::GetSpriteNameList() const
{
    List<std::string> pictures = CardGameEventData::GetSpriteNameList();
    pictures.push_back(CardData.overPanel ? CardData.overPanel->BgPanel : "");
    return pictures;
}

List<std::string> CardGameEventData::GetAllAudioNameList() const
{
    List<std::string> sounds = ResourceNames::Filled({ CardData.BgAudio, CardData.ProgressBgAudio, CardData.OverAudio,
        CardData.BareelAudio, CardData.StartTsAudio });
    for (const Shared<DataGameQuestion>& question : CardData.cardQuestion) {
        for (const Shared<OptionData>& option : question->OptionDataList)
            ResourceNames::Add(sounds, { option->AudioName, question->IntroduceSound });
    }
    for (const Shared<TemplateResourcesData>& look : CardData.ResourcesIDList)
        ResourceNames::Add(sounds, ResourceNames::SoundsOf(look));
    return sounds;
}

}
