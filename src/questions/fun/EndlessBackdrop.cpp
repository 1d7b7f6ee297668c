#include "questions/fun/EndlessBackdrop.h"

#include <cmath>

namespace QuillbayTemplate {

using namespace engine;

FIELDS(EndlessBackdrop, Image)

bool EndlessBackdrop::FillMesh(Mesh& mesh)
{
    const Ptr<Sprite> painted = GetSprite();
    if (!painted)
        return false;
    const Rect room = GetNode().LocalRect(), all = painted->PartOfTexture();
    const Rect mirrored { all.x + all.width, all.y, -all.width, all.height };
    const Vec2 size = painted->Size() * std::max(1.f, room.height / painted->Size().y);
    const float spare = (size.y - room.height) / 2;
    const float left = room.Centre().x - size.x / 2 + at.x; // of the first picture
    const float bottom = room.y - spare + std::clamp(at.y, -spare, spare);
    for (int i = int(std::floor((room.x - left) / size.x)); left + float(i) * size.x < room.x + room.width; ++i)
        mesh.AddQuad({ left + float(i) * size.x, bottom, size.x, size.y }, i % 2 ? mirrored : all, colour);
    return true;
}

}
