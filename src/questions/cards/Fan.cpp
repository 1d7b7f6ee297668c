#include "questions/cards/Fan.h"

namespace QuillbayTemplate {

FIELDS(Fan, LineGroup, lean, drop)

void Fan::Place(Layout::Axis axis)
{
    LineGroup::Place(axis);
    if (axis == Layout::X)
        return;
    const std::vector<Ptr<Node>> cards = ShownChildren();
    for (size_t i = 0; i < cards.size(); ++i) {
        const float fromMiddle = float(i) - float(cards.size() - 1) / 2;
        cards[i]->SetRotation({ 0, 0, -lean * fromMiddle });
        cards[i]->SetLocalPosition(cards[i]->LocalPosition() - Vec3(0, drop * fromMiddle * fromMiddle));
    }
}

}
