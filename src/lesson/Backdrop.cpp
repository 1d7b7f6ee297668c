#include "lesson/Backdrop.h"

namespace QuillbayTemplate {

using namespace engine;

FIELDS(Backdrop, Image)

bool Backdrop::FillMesh(Mesh& mesh)
{
    const Ptr<Sprite> painted = GetSprite();
    if (!painted)
        return false;
    const Rect room = GetNode().LocalRect(), all = painted->PartOfTexture();
    const Vec2 size = painted->Size();
    const float scale = std::max({ 1.f, room.width / size.x, room.height / size.y });
    const float width = all.width * room.width / (size.x * scale), height = all.height * room.height / (size.y * scale);
    mesh.AddQuad(room, { all.x + (all.width - width) / 2, all.y + (all.height - height) / 2, width, height }, colour);
    return true;
}

}
