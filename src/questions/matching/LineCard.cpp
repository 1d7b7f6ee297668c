#include "questions/matching/LineCard.h"

#include "engine/ui/Image.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(LineCard, MatchCard, Point)
ALSO_NAMED(LineCard, VerticalLineItem)

void LineCard::ShowPoint(Ptr<Sprite> dot)
{
    const bool isNew = dot != Point->GetSprite();
    Point->SetSprite(dot);
    Point->GetNode().SetShown(bool(dot));
    if (isNew && ConnectItem)
        PopIn(Point->GetNode());
}

}
