#include "questions/matching/LineCard.h"

#include "engine/ui/Image.h"
#include "lesson/Motions.h"

namespace QuillbayTemplate {

FIELDS(LineCard, MatchCard, Point, freeDot, chosenDot, joinedDot)

void LineCard::ShowPoint(Ptr<Sprite> dot)
{
    const bool isNew = dot && dot != Point->GetSprite();
    Point->SetSprite(dot);
    Point->GetNode().SetShown(bool(dot));
    if (isNew && dot == joinedDot)
        PopIn(Point->GetNode());
}

}
