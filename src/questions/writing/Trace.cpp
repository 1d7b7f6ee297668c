#include "questions/writing/Trace.h"

namespace QuillbayTemplate {

FIELDS(Trace, Image, size)

bool Trace::FillMesh(Mesh& mesh)
{
    const Ptr<Sprite> dot = GetSprite();
    for (Vec2 place : dots) {
        const Rect rect { place.x - size / 2, place.y - size / 2, size, size };
        mesh.AddQuad(dot ? dot->DrawnPart(rect) : rect, dot ? dot->PartOfTexture() : Rect(), Shade());
    }
    return true;
}

}
