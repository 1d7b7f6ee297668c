#include "lesson/Backdrop.h"

#include "foundation/Constants.h"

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
