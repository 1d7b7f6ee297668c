#pragma once
#include "questions/choice/ChoiceItem.h"

namespace QuillbayTemplate {

// A card with a picture.
class SinglePictureItem : public ChoiceItem {
    HAS_FIELDS
public:
    Ptr<Image> ShowPic;

protected:
    void ShowOption() override;
};

// Its frame lies over the card, and only the chosen one has it.
class EnSinglePictureItem : public SinglePictureItem {
    HAS_FIELDS
public:
    void SetFrame(bool isChosen) override;
};

}
