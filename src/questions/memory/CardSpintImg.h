#pragma once
#include "questions/games/GameFigure.h"
#include "questions/memory/MemoryGameData.h"

namespace engine {
class Button;
}

namespace QuillbayTemplate {

class WordIconItem;

// A card, or a barrel: one of two that belong together. Shut, all look alike; open, it shows and says its word.
class CardSpintImg final : public GameFigure {
    HAS_FIELDS
public:
    Ptr<Button> cardBtn;
    Ptr<WordIconItem> Word;
    Ptr<GameFigure> Item; // comes out when the pair is found, as soon as the card's figure says "huahuan"
    std::string turnSoundName; // where the game has none of its own
    bool speaksAtOnce = false; // a card says its word while it opens, not after that

    Shared<OptionData> optionData;
    bool isFrontImg = false; // it is open
    bool isPlayAdudio = false; // it opens, or says its word

    void InitCard(Shared<OptionData> option, const CardData& settings, Ptr<QuillbayTemplate::BaseUI> baseUI);
    bool BelongsTo(const CardSpintImg& other) const;

    Task<> SetFanPai(); // opens; over when it has been seen and heard
    Task<> SayAgain();
    Task<> SetRecover(); // shuts
    Task<> SetSuccess(); // goes: its pair is found

private:
    bool LooksAsOurs() const { return ResData->SourceType == QuillbayConstant::SourceType::None; }
    Task<> Open();
    Task<> Say();
    void OnStateEvent(std::string event);

    std::string face; // the word, or the picture, that it shows
};

}
