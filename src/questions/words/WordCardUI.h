#pragma once
#include "lesson/QSimpleBaseUI.h"
#include "screens/stack/ItemBase.h"

namespace engine {
class AlphaGroup;
}

namespace QuillbayTemplate {

class OptionCard;

// Two cards, words or pictures, of which one is right. That one stays, in the middle of their place.
class WordCardItemCtrl : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Node> Place; // where they will lie
    Ptr<Node> ItemBtnParent; // holds the two
    Ptr<OptionCard> LeftBtn, RightBtn;

    void Init(Shared<OptionData> left, Shared<OptionData> right);
    void Ask(); // the cards appear
    const OptionData& Answer() const;
    Task<> OpenCard(Ptr<OptionCard> card);
};

// Pairs of cards, one after the other; each gets its own stars. In the end a large card shows what they were about.
class WordCardUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> ItemLayer, Item; // holds the pairs; the original of one
    Ptr<Image> BigWordCardPic;
    Ptr<AlphaGroup> WordCardMng; // the card that it is on
    Ptr<AlphaGroup> RightArrow; // leads to the large card
    Ptr<Node> ArrowPoint; // where the arrow's way ends

    void SetSoundBtEvent() override;

protected:
    void Build() override;

private:
    void Ask(); // the next pair
    std::string SoundOfPair() const;
    void OnTap(Ptr<OptionCard> card);
    Task<> CheckResult(Ptr<OptionCard> card);
    void PlaceArrow();
    Task<> ShowWordCard();

    List<Ptr<WordCardItemCtrl>> ItemList;
    size_t QuestionProgress = 0;
};

}
