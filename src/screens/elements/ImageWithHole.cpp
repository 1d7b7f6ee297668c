#include "screens/elements/ImageWithHole.h"

#include <cmath>

namespace QuillbayTemplate {

FIELDS(ImageWithHole, Image, Center, Height, Width, Radius, TriangleNum)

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

void ImageWithHole::RoundRect(Mesh& mesh) const
{
    const float r = std::max(0.f, std::min({ Radius, Width / 2, Height / 2 }));
    const Rect picture = GetSprite() && GetSprite()->texture ? GetSprite()->PartOfTexture() : Rect();
    const Vec2 toArc { Width / 2 - r, Height / 2 - r };
    const struct {
        Vec2 centre;
        int corner; // as FillMesh numbers them
    } arcs[] = { { Center + toArc, 27 }, { Center + Vec2(-toArc.x, toArc.y), 6 }, { Center - toArc, 2 },
        { Center + Vec2(toArc.x, -toArc.y), 14 } };
    float angle = 0;
    for (const auto& [centre, corner] : arcs) {
        const int first = int(mesh.vertices.size());
        for (int i = 0; i <= TriangleNum; ++i) {
            const float turn = angle + 1.5707964f * i / std::max(TriangleNum, 1);
            const Vec2 place = centre + Vec2(std::cos(turn), std::sin(turn)) * r;
            mesh.Add({ place, colour,
                { picture.Centre().x + picture.width / Width * place.x,
                    picture.Centre().y - picture.height / Height * place.y } });
        }
        for (int i = 0; i < TriangleNum; ++i)
            mesh.AddTriangle(corner, first + i + 1, first + i);
        angle += 1.5707964f;
    }
}

static void Fit(float& low, float& high, float own, float adjusted)
{
    const float scale = own != 0 ? adjusted / own : 1;
    low *= scale;
    high *= scale;
    const float both = low + high;
    if (both == 0 || both <= adjusted)
        return;
    low *= adjusted / both;
    high *= adjusted / both;
}

Margins ImageWithHole::GetAdjustedBorders(Margins border, const Rect& adjustedRect) const
{
    const Vec2 own = GetNode().Size();
    Fit(border.left, border.right, own.x, adjustedRect.width);
    Fit(border.bottom, border.top, own.y, adjustedRect.height);
    return border;
}

}
