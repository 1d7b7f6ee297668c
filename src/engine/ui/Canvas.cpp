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

static bool FillsTheScreen(const Node& node)
{
    const Matrix& place = node.ToRoot();
    const Rect rect = node.LocalRect();
    const Vec3 low = place * Vec3(rect.x, rect.y), high = place * Vec3(rect.Right(), rect.Top());
    const Vec2 half = Screen::CanvasSize() / 2;
    const bool isStraight = !place.x.y && !place.y.x && !low.z && !high.z; // and looks the same from everywhere
    return isStraight && low.x <= -half.x && low.y <= -half.y && high.x >= half.x && high.y >= half.y;
}

namespace {

struct Cover { // hides all that is drawn before it
    size_t place;
    const AlphaGroup* fade; // if there is one, only what fades with it: all else shines through
};

}

static bool HidesAll(const DrawList& list, const DrawList::Entry& entry)
{
    if (!entry.graphic->HidesAll() || !FillsTheScreen(entry.graphic->GetNode()))
        return false;
    for (int i = entry.shade.clip; i >= 0; i = list.Clips()[i].outer) {
        if (!FillsTheScreen(*list.Clips()[i].node))
            return false;
    }
    return true;
}

static const std::vector<Cover>& CoversIn(const DrawList& list)
{
    static std::vector<Cover> covers; // kept, so that no frame allocates
    covers.clear();
    size_t place = 0;
    list.ForEach([&](const DrawList::Entry& entry) {
        if (HidesAll(list, entry))
            covers.push_back({ place, entry.shade.fade });
        ++place;
    });
    return covers;
}

void Canvas::DrawAll(Painter& painter)
{
    const DrawList& list = Built();
    const std::vector<Cover>& covers = CoversIn(list);
    size_t place = 0;
    int clip = -1;
    const auto draw = [&](const DrawList::Entry& entry) {
        const bool isCovered = std::ranges::any_of(covers,
            [&](const Cover& cover) { return place < cover.place && (!cover.fade || cover.fade == entry.shade.fade); });
        ++place;
        if (entry.shade.alpha <= 0 || isCovered)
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
        entry.graphic->Draw(painter);
    };
    list.ForEach([&](const DrawList::Entry& entry) {
        try {
            draw(entry);
        } catch (...) {
            LogFailure("drawing");
        }
    });
}

}
