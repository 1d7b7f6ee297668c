#include "data/FlashCardData.h"

namespace QuillbayTemplate {

FIELDS(DataGameStrFlashCard, DataGameBase)
FIELDS(DataGamePreFlashCard, DataGameBase, BgName, IsOpenVoiceTest, HasInteractive, HasStrFlashCard)
FIELDS(FlashCardPreData, GameEventData, StartAudio, ShowCardAudio, HideOtherCardAudio, HitCardAudio, GameSuccessAudio,
    ShowCardChangeAudio, ShowCardMoveNextAudio, CardItemSpine, GameSuccessSpine, ShowQuestionSpine, GuideSpine)
FIELDS(FlashCardStrengthenData, GameEventData, StartAudio, ShowCardAudio, CardMateAudio, GameSuccessAudio,
    CardItemSpine, GameSuccessSpine, GuideSpine)

}
