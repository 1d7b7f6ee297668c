/*
 * Draws sprites and textures into the rectangle of their node. The public Draw picks what to show:
 * a mesh from FillMesh, a plain quad, or the sprite with the waiting one faded in over it. The
 * private Draw then lays out one sprite by its kind, sliced, filled or simple. Both use the same
 * mesh member, so it is cleared before each use.
 */
#include "engine/ui/Image.h"

namespace engine {

FIELDS(Image, Graphic, sprite, waitingSprite, overrideSprite, kind, amount, keepsShape, plain)
FIELDS(RawImage, Graphic, texture)

void Image::SetNativeSize()
{
    if (const Ptr<Sprite> shown = GetSprite())
        GetNode().SetSize(shown->Size());
}

// What is stretched needs no more than its border.
Vec2 Image::PreferredSize() const
{
    // The override counts here as it does in drawing. Without a sprite, -1 tells the layout that
    // any size will do.
    const Ptr<Sprite> shown = GetSprite();
    if (!shown || kind != ImageKind::Sliced)
        return shown ? shown->Size() : Vec2(-1, -1);
    const Margins& border = shown->border;
    return Vec2 { border.left + border.right, border.bottom + border.top }
    * (Node::unitsInWorldUnit / shown->pixelsPerUnit);
}

static Rect Fit(const Rect& rect, Vec2 size)
{
    // The smaller ratio decides: 200 by 100 in a square of 100 gives 0.5, so 100 by 50 with 25
    // left free above and below.
    const float scale = std::min(rect.width / size.x, rect.height / size.y);
    const Vec2 fitted = size * scale;
    return { rect.x + (rect.width - fitted.x) / 2, rect.y + (rect.height - fitted.y) / 2, fitted.x, fitted.y };
}

// Nine parts: the corners keep their size, unless the rectangle is smaller than they are.
static void AddSliced(
    Mesh& mesh, const Rect& rect, const Rect& picture, const Sprite& sprite, Vec2 texture, Colour colour)
{
    const Margins& border = sprite.border;
    const float unit = Node::unitsInWorldUnit / sprite.pixelsPerUnit;
    // Borders of 30 and 30 in a width of 40 give 2 / 3, so each shrinks to 20 and the middle
    // column vanishes. The floor of 1 avoids a division by zero where an axis has no border.
    const float fit = std::min({ 1.f, rect.width / std::max(1.f, (border.left + border.right) * unit),
        rect.height / std::max(1.f, (border.bottom + border.top) * unit) });
    const float x[]
        = { rect.x, rect.x + border.left * unit * fit, rect.Right() - border.right * unit * fit, rect.Right() };
    // Places run from the top down while the texture's rows count up, so row 0 is the upper one in
    // both.
    const float y[] = { rect.Top(), rect.Top() - border.top * unit * fit, rect.y + border.bottom * unit * fit, rect.y };
    const float u[] = { picture.x, picture.x + border.left / texture.x, picture.Right() - border.right / texture.x,
        picture.Right() };
    const float v[]
        = { picture.y, picture.y + border.top / texture.y, picture.Top() - border.bottom / texture.y, picture.Top() };
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect place { x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1] };
            if (place.width > 0 && place.height > 0)
                mesh.AddQuad(place, { u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row] }, colour);
        }
    }
}

void Image::Draw(Painter& painter)
{
    const Ptr<Sprite> shown = GetSprite();
    const Ptr<Texture> texture = shown ? shown->texture : nullptr;
    if (!texture && !plain)
        return;
    mesh.Clear();
    if (FillMesh(mesh))
        return painter.Draw(texture.Get(), mesh);
    Colour shade = Shade();
    if (!texture)
        return painter.DrawQuad(nullptr, GetNode().LocalRect(), {}, shade);
    const float waiting = waitingSprite && waitingSprite->texture ? Waiting() : 0;
    // At 0.25 the usual sprite stays at full strength and the waiting one lies over it at a
    // quarter; at 1 the usual one is left out.
    if (waiting < 1)
        Draw(painter, *shown, shade);
    if (waiting > 0) {
        shade.a *= waiting;
        Draw(painter, *waitingSprite, shade);
    }
}

void Image::Draw(Painter& painter, const Sprite& shown, Colour shade)
{
    Rect rect = GetNode().LocalRect(), picture = shown.PartOfTexture();
    Texture& texture = *shown.texture;
    if (kind == ImageKind::Sliced && shown.border != Margins()) {
        mesh.Clear();
        AddSliced(mesh, rect, picture, shown, { float(texture.Width()), float(texture.Height()) }, shade);
        return painter.Draw(&texture, mesh);
    }
    // The fit goes by the original size, and only then is the rectangle cut to the drawn part; the
    // other way round, the picture would shift.
    if (keepsShape)
        rect = Fit(rect, shown.original);
    rect = shown.DrawnPart(rect);
    if (kind == ImageKind::Filled) {
        // Rectangle and picture lose the same share, so the picture is cut off, not squeezed: 0.25
        // of a width of 200 draws its left 50.
        const float part = std::clamp(amount, 0.f, 1.f);
        rect.width *= part;
        picture.width *= part;
    }
    painter.DrawQuad(&texture, rect, picture, shade);
}

void RawImage::Draw(Painter& painter)
{
    if (texture)
        painter.DrawQuad(texture.Get(), GetNode().LocalRect(), { 0, 0, 1, 1 }, Shade());
}

}
