#include "questions/memory/MemoryGameData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(CardData, Record, ResourcesIDList, MountType, StartTsAudio, BgAudio, OverAudio, cardQuestion, overPanel,
    ProgressBgName, ProgressBgAudio, BareelAudio)
FIELDS(CardGameEventData, GameEventData, CardData)
ALSO_NAMED(CardData, GameBareelData)
ALSO_NAMED(CardGameEventData, BareelData)
ALSO_NAMED(GameDataCard, DataGameBaseBareel)
ALSO_NAMED(DataSimple, DataCardGame)

CardData::CardData() : overPanel(std::make_shared<OverPanel>())
{
    overPanel->BgPanel = "Card/ico-paobu-jieshu";
    overPanel->LeftPanel = "Card/ico-paobu-zaiwan";
    overPanel->RightPanel = "Card/ico-paobu-jixu";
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
