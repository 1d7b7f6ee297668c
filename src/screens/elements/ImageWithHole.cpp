#include "screens/elements/ImageWithHole.h"

namespace QuillbayTemplate {

FIELDS(ImageWithHole, Image, Center, Height, Width)

// Nine parts without the middle one; the picture's borders belong to the outer parts.
bool ImageWithHole::FillMesh(Mesh& mesh)
{
    const Rect rect = GetNode().LocalRect();
    Rect outer, inner;
    Margins cut;
    const Ptr<Sprite> sprite = GetSprite();
    if (sprite && sprite->texture) {
        const float unit = Node::unitsInWorldUnit / sprite->pixelsPerUnit;
        const Margins &edge = sprite->cut, &border = sprite->border;
        cut = { edge.left * unit, edge.bottom * unit, edge.right * unit, edge.top * unit };
        const Vec2 pixel { 1.f / sprite->texture->Width(), 1.f / sprite->texture->Height() };
        outer = sprite->PartOfTexture();
        inner = { outer.x + border.left * pixel.x, outer.y + border.top * pixel.y,
            outer.width - (border.left + border.right) * pixel.x,
            outer.height - (border.top + border.bottom) * pixel.y };
    }
    const float x[] = { rect.x + cut.left, Center.x - Width / 2, Center.x + Width / 2, rect.Right() - cut.right };
    const float y[] = { rect.y + cut.bottom, Center.y - Height / 2, Center.y + Height / 2, rect.Top() - cut.top };
    const float u[] = { outer.x, inner.x, inner.Right(), outer.Right() };
    const float v[] = { outer.Top(), inner.Top(), inner.y, outer.y };
    for (int column = 0; column < 3; ++column) {
        for (int row = 0; row < 3; ++row) {
            if (column == 1 && row == 1)
                continue;
            mesh.AddQuad({ x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row] },
                { u[column], v[row + 1], u[column + 1] - u[column], v[row] - v[row + 1] }, colour);
        }
    }
    return true;
}

}
