#include "engine/ui/Canvas.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Camera.h"
#include "engine/ui/DrawList.h"

namespace engine {

FIELDS(Canvas, Component, overrideSorting, layer, order, camera)
FIELDS(Graphic, Component, colour, waitingColour, catchesTaps)

static DrawList& Built()
{
    static DrawList list;
    list.Build();
    return list;
}

void Canvas::WhenEnabled()
{
    FillScreen();
    Screen::Changed().Add(Bind(this, &Canvas::FillScreen));
    AtDisable([this] { Screen::Changed().Remove(Bind(this, &Canvas::FillScreen)); });
}

void Canvas::FillScreen() { GetNode().SetSizeAsRoot(Screen::CanvasSize()); }

void Canvas::ShowIn(DrawList& list)
{
    if (camera)
        list.Current().camera = camera.Get();
    if (overrideSorting && GetNode().Parent())
        list.StartGroup(layer, order);
}

void Graphic::ShowIn(DrawList& list) { list.Add(*this); }

bool Graphic::Covers(Vec2 local) const { return GetNode().LocalRect().Contains(local); }

float Graphic::Waiting() const
{
    const Ptr<Button> button = GetNode().GetAbove<Button>();
    return button ? button->Waiting() : 0;
}

Colour Graphic::Shade() const { return waitingColour.a ? Mix(colour, waitingColour, Waiting()) : colour; }

Ptr<Graphic> Canvas::At(Vec2 point)
{
    const DrawList& list = Built();
    Ptr<Graphic> hit;
    list.ForEach([&](const DrawList::Entry& entry) {
        if (!entry.shade.catchesTaps || !entry.graphic->catchesTaps)
            return;
        const std::optional<Vec2> local = entry.shade.GetView().Under(point, entry.graphic->GetNode().ToRoot());
        if (local && entry.graphic->Covers(*local) && !list.IsClipped(entry.shade, point))
            hit = entry.graphic;
    });
    return hit;
}

void Canvas::DrawAll(Painter& painter)
{
    const DrawList& list = Built();
    int clip = -1;
    list.ForEach([&](const DrawList::Entry& entry) {
        if (entry.shade.alpha <= 0)
            return entry.graphic->Prepare();
        painter.SetView(entry.shade.GetView());
        if (entry.shade.clip != clip) {
            clip = entry.shade.clip;
            painter.ClearClips();
            for (int i = clip; i >= 0; i = list.Clips()[i].outer)
                painter.AddClip(list.Clips()[i].node->ToRoot(), list.Clips()[i].node->LocalRect());
        }
        painter.SetAlpha(entry.shade.alpha);
        painter.SetPlace(entry.graphic->GetNode().ToRoot());
        try {
            entry.graphic->Draw(painter);
        } catch (...) {
            LogFailure("drawing");
        }
    });
}

}
