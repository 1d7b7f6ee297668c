#pragma once
#include "data/GameData.h"
#include "data/TemplateResources.h"

// Flash cards: the words are shown first, and then matched in a second game.
namespace QuillbayTemplate {

struct DataGamePreFlashCard : DataGameBase {
    HAS_FIELDS
    std::string BgName;
    int IsOpenVoiceTest = 0; // 1: yes, as in the two below
    int HasInteractive = 0;
    int HasStrFlashCard = 0; // the second game follows

    Shared<DataSimple> GetSimpleData(int index) override { return GetQuestion(index); }
    List<std::string> GetBgList() const override;
};

struct DataGameStrFlashCard : DataGameBase {
    HAS_FIELDS
    Shared<DataSimple> GetSimpleData(int index) override { return GetQuestion(index); }
};

// What the two games share.
struct FlashCardSettings : GameEventData {
    HAS_FIELDS
    std::string StartAudio, ShowCardAudio, GameSuccessAudio;
    Shared<TemplateResourcesData> CardItemSpine, GameSuccessSpine, GuideSpine;

    List<std::string> GetBgList() const override;
    List<std::string> GetSpineNameList() const override;
};

struct FlashCardPreData : FlashCardSettings {
    HAS_FIELDS
    std::string HideOtherCardAudio, HitCardAudio, ShowCardChangeAudio, ShowCardMoveNextAudio;
    Shared<TemplateResourcesData> ShowQuestionSpine; // the card that is looked at

    List<std::string> GetAllAudioNameList() const override;
};

struct FlashCardStrengthenData : FlashCardSettings {
    HAS_FIELDS
    std::string CardMateAudio;

    List<std::string> GetAllAudioNameList() const override;
};

}
