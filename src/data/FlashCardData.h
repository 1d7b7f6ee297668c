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
};

struct DataGameStrFlashCard : DataGameBase {
    HAS_FIELDS
    Shared<DataSimple> GetSimpleData(int index) override { return GetQuestion(index); }
};

struct FlashCardPreData : GameEventData {
    HAS_FIELDS
    std::string StartAudio, ShowCardAudio, HideOtherCardAudio, HitCardAudio, GameSuccessAudio, ShowCardChangeAudio,
        ShowCardMoveNextAudio;
    Shared<TemplateResourcesData> CardItemSpine, GameSuccessSpine, ShowQuestionSpine, GuideSpine;
};

struct FlashCardStrengthenData : GameEventData {
    HAS_FIELDS
    std::string StartAudio, ShowCardAudio, CardMateAudio, GameSuccessAudio;
    Shared<TemplateResourcesData> CardItemSpine, GameSuccessSpine, GuideSpine;
};

}
