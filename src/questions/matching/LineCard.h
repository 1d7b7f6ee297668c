#pragma once
#include "questions/matching/MatchCard.h"

namespace QuillbayTemplate {

// A card in one of two columns, with a dot where its line ends.
class LineCard final : public MatchCard {
    HAS_FIELDS
public:
    Ptr<Image> Point;

    bool isLeft = false;
    Ptr<LineCard> ConnectItem; // at the other end of its line

    void ShowPoint(Ptr<Sprite> dot); // none hides it; that of a new line pops up
};

}
