#include "screens/elements/Shelf.h"

#include "engine/graphics/Screen.h"

namespace QuillbayTemplate {

using namespace engine::Layout;

FIELDS(Shelf, LayoutGroup, spacing)
FIELDS(QuestionPage, LayoutGroup, spacing)

Shelf::Arrangement Shelf::InLines(const std::vector<Ptr<Node>>& cards, size_t lines, Vec2 room) const
{
    Arrangement made;
    for (size_t line = 0, first = 0; line < lines; ++line) {
        const size_t end = first + (cards.size() - first + lines - line - 1) / (lines - line);
        Vec2 size { -spacing.x, 0 };
        for (size_t i = first; i < end; ++i) {
            size.x += WantedSize(*cards[i], X) + spacing.x;
            size.y = std::max(size.y, WantedSize(*cards[i], Y));
        }
        made.lines.push_back({ first, end, size });
        made.size = { std::max(made.size.x, size.x), made.size.y + size.y + (line ? spacing.y : 0) };
        first = end;
    }
    const float largest = std::clamp(Screen::CanvasSize().y / Screen::reference.y, 1.f, 1.2f);
    made.scale = std::min({ largest, room.x / made.size.x, room.y / made.size.y });
    return made;
}

Shelf::Arrangement Shelf::Arrange(const std::vector<Ptr<Node>>& cards, Vec2 room) const
{
    Arrangement best;
    for (size_t lines = 1; lines <= cards.size(); ++lines) {
        Arrangement made = InLines(cards, lines, room);
        if (made.scale > best.scale * 1.1f) // one row more must be worth it
            best = std::move(made);
    }
    return best;
}

float Shelf::HeightIn(Vec2 room) const
{
    const Arrangement all = Arrange(ShownChildren(), room);
    return all.size.y * all.scale;
}

float Shelf::ContentSize(Axis axis) const
{
    const Arrangement all = Arrange(ShownChildren(), { Room(X), Room(Y) });
    return all.size.*axis * all.scale;
}

// Which rows are best depends on both directions, so all is done with the second.
void Shelf::Place(Axis axis)
{
    if (axis == X)
        return;
    const std::vector<Ptr<Node>> cards = ShownChildren();
    const Arrangement all = Arrange(cards, { Room(X), Room(Y) });
    float y = all.size.y / 2;
    for (const Line& line : all.lines) {
        float x = -line.size.x / 2;
        for (size_t i = line.first; i < line.end; ++i) {
            if (!cards[i])
                continue;
            const float width = WantedSize(*cards[i], X);
            cards[i]->SetScale(all.scale);
            cards[i]->SetLocalPosition(
                GetNode().LocalRect().Centre() + Vec2 { x + width / 2, y - line.size.y / 2 } * all.scale);
            x += width + spacing.x;
        }
        y -= line.size.y + spacing.y;
    }
}

void QuestionPage::Place(Axis axis)
{
    const std::vector<Ptr<Node>> parts = ShownChildren();
    if (parts.empty())
        return;
    if (axis == X) {
        for (const Ptr<Node>& part : parts) {
            const float width = part == parts.back() ? Room(X) : std::min(WantedSize(*part, X), Room(X));
            Put(*part, X, StartOf(X, width), width);
        }
        return;
    }
    float used = 0;
    for (const Ptr<Node>& part : parts) {
        if (part != parts.back())
            used += WantedSize(*part, Y) + spacing;
    }
    const Ptr<Shelf> answers = parts.back()->Get<Shelf>();
    const float rest = Room(Y) - used;
    const float height
        = answers ? answers->HeightIn({ Room(X), rest }) : std::min(WantedSize(*parts.back(), Y, true), rest);
    const float free = rest - height, above = 0.15f, between = 0.35f / float(std::max<size_t>(parts.size() - 1, 1));
    float start = Padding().top + free * (parts.size() > 1 ? above : 0.4f);
    for (const Ptr<Node>& part : parts) {
        const float size = part == parts.back() ? height : WantedSize(*part, Y);
        Put(*part, Y, start, size);
        start += size + spacing + free * between;
    }
}

}
