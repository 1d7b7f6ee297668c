/*
 * Lists the fields of the flash card records and gathers the names of the backgrounds, figures and
 * sounds that the two games need. The settings shared by both give the backgrounds and figures,
 * and each game's own settings put together its sounds: first those named directly, then those of
 * its figures.
 */
#include "data/FlashCardData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(DataGameStrFlashCard, DataGameBase)
FIELDS(DataGamePreFlashCard, DataGameBase, BgName, IsOpenVoiceTest, HasInteractive, HasStrFlashCard)
FIELDS(FlashCardSettings, GameEventData, StartAudio, ShowCardAudio, GameSuccessAudio, CardItemSpine, GameSuccessSpine,
    GuideSpine)
FIELDS(FlashCardPreData, FlashCardSettings, HideOtherCardAudio, HitCardAudio, ShowCardChangeAudio,
    ShowCardMoveNextAudio, ShowQuestionSpine)
FIELDS(FlashCardStrengthenData, FlashCardSettings, CardMateAudio)

List<std::string> DataGamePreFlashCard::GetBgList() const
{
    // The backgrounds of the settings come first, then the record's own, which is added even when
    // its name is empty.
    List<std::string> backgrounds = DataGameBase::GetBgList();
    backgrounds.push_back(BgName);
    return backgrounds;
}

List<std::string> FlashCardSettings::GetBgList() const { return ResourceNames::Filled({ BgName }); }

List<std::string> FlashCardSettings::GetSpineNameList() const
{
    // There are two entries in any case, the card first. If only the card is set, to "a", the list
    // is "a" and "".
    return { CardItemSpine ? CardItemSpine->ResourcePath : "", GameSuccessSpine ? GameSuccessSpine->ResourcePath : "" };
}

List<std::string> FlashCardPreData::GetAllAudioNameList() const
{
    List<std::string> sounds = ResourceNames::Filled({ StartAudio, HitCardAudio, GameSuccessAudio, ShowCardAudio,
        HideOtherCardAudio, ShowCardChangeAudio, ShowCardMoveNextAudio });
    // Figures that are not set are passed on as null, so SoundsOf has to cope with them.
    for (const auto& figure : { CardItemSpine, GameSuccessSpine, ShowQuestionSpine, GuideSpine })
        ResourceNames::Add(sounds, ResourceNames::SoundsOf(figure));
    return sounds;
}

List<std::string> FlashCardStrengthenData::GetAllAudioNameList() const
{
    List<std::string> sounds = ResourceNames::Filled({ StartAudio, CardMateAudio, GameSuccessAudio, ShowCardAudio });
    for (const auto& figure : { CardItemSpine, GameSuccessSpine, GuideSpine })
        ResourceNames::Add(sounds, ResourceNames::SoundsOf(figure));
    return sounds;
}

}
