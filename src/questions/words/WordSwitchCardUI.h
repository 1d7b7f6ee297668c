#pragma once
#include "lesson/OptionCard.h"
#include "lesson/QSimpleBaseUI.h"

namespace QuillbayTemplate {

class NextBtnNode;

// A card with a word on one side and its picture on the other. At a tap one side shrinks to nothing, and the other
// grows.
class SwitchItem : public OptionCard {
    HAS_FIELDS
public:
    Ptr<Node> WordImg, CardIcon; // its two sides
    Ptr<Text> Instead; // the word again, on a card without a picture

    bool WasTurned() const { return wasTurned; }
    void Init(Shared<QuillbayTemplate::OptionData> optionData, int index) override;
    Task<> SwitchCard();

private:
    bool isCard = false; // the picture is, or comes, in front
    bool isClick = false; // it is turning
    bool wasTurned = false;
};

// Cards to turn as often as one likes. When each was turned, the way on is open.
class WordSwitchCardUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> SwitchParent, SwitchItem; // holds the cards; the original of one
    Ptr<NextBtnNode> Next;

    void OnNextBtn() override;

protected:
    void Build() override;

private:
    void OnTap(Ptr<OptionCard> card);

    List<Ptr<QuillbayTemplate::SwitchItem>> ItemList;
};

}
