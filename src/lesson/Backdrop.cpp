#include "lesson/Backdrop.h"

#include "engine/graphics/Screen.h"
#include "foundation/Constants.h"

namespace QuillbayTemplate {

using namespace engine;

FIELDS(Backdrop, Image)

bool Backdrop::HidesAll() const
{
    const Ptr<Sprite> painted = GetSprite();
    return painted && painted->texture && painted->texture->IsOpaque() && colour.a >= 1;
}

bool Backdrop::FillMesh(Mesh& mesh)
{
    const Ptr<Sprite> painted = GetSprite();
    if (!painted)
        return false;
    const Rect room = GetNode().LocalRect(), all = painted->PartOfTexture();
    const Vec2 size = painted->Size();
    const float scale = std::max({ 1.f, room.width / size.x, room.height / size.y });
    const Vec2 seen = Vec2 { room.width, room.height } / scale;
    const float left = (size.x - seen.x) / 2, top = (size.y - seen.y) / 2;

    struct Row {
        float painted, shown; // below the upper edge of the picture, and of the room
    };
    List<Row> rows { { top, 0 }, { top + seen.y, seen.y } };
    if (const Margins& border = painted->border; border != Margins()) {
        const float upmost = (size.y - Screen::reference.y) / 2, land = size.y - border.bottom;
        rows = { { upmost, 0 }, { border.top, border.top - upmost }, { land, land - top }, rows.back() };
    }
    for (size_t i = 1; i < rows.size(); ++i) {
        const Row &upper = rows[i - 1], &lower = rows[i];
        mesh.AddQuad({ room.x, room.Top() - lower.shown * scale, room.width, (lower.shown - upper.shown) * scale },
            { all.x + all.width * left / size.x, all.y + all.height * upper.painted / size.y,
                all.width * seen.x / size.x, all.height * (lower.painted - upper.painted) / size.y },
            colour);
    }
    return true;
}

Ptr<Tween> SlideInBackground(Ptr<Image>& shown, Ptr<Sprite> next)
{
    const Ptr<Node> old = &shown->GetNode();
    const float width = old->Width();
    shown = old->Clone(old->Parent().Get())->Get<Image>();
    shown->SetSprite(next);
    const Ptr<Node> made = &shown->GetNode();
    made->MoveToBack();
    made->SetLocalPosition({ width, 0 });
    MoveTo(old, { -width, 0 }, Seconds(UIConstants::MoveTime));
    const Ptr<Tween> move = MoveTo(made, {}, Seconds(UIConstants::MoveTime));
    move->OnEnd(On(old.Get(), [old] { old->Destroy(); }));
    return move;
}

}
