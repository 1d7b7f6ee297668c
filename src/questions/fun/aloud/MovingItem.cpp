#include "questions/fun/aloud/MovingItem.h"

#include "engine/graphics/Screen.h"

namespace QuillbayTemplate {

FIELDS(MovingItem, QwItemBase)

bool MovingItem::IsInSight() const
{
    constexpr float enough = 100; // of it, from the edge
    const Vec3 middle = GetNode().FromLocal(GetNode().LocalRect().Centre());
    const Vec2 most = Screen::CanvasSize() / 2;
    return IsActive() && std::abs(middle.x) < most.x - enough && std::abs(middle.y) < most.y - enough;
}

}
