#include "screens/elements/Shelf.h"

#include "engine/graphics/Screen.h"

namespace QuillbayTemplate {

using namespace engine::Layout;

FIELDS(Shelf, LayoutGroup, spacing)
FIELDS(QuestionPage, LayoutGroup, spacing)

Vec2 Shelf::CardSize(const std::vector<Ptr<Node>>& cards)
{
    Vec2 largest;
    for (const Ptr<Node>& card : cards)
        largest = { std::max(largest.x, WantedSize(*card, X, true)), std::max(largest.y, WantedSize(*card, Y, true)) };
    return largest;
}

Shelf::Arrangement Shelf::Arrange(const std::vector<Ptr<Node>>& cards, Vec2 room) const
{
    const float largest = std::clamp(Screen::CanvasSize().y / Screen::reference.y, 1.f, 1.2f);
    const Vec2 step = CardSize(cards) + spacing;
    Arrangement best;
    for (size_t rows = 1; rows <= cards.size(); ++rows) {
        const size_t longest = (cards.size() + rows - 1) / rows;
        const Vec2 size = step * Vec2 { float(longest), float(rows) } - spacing;
        const float scale = std::min({ largest, room.x / size.x, room.y / size.y });
        if (scale > best.scale * 1.1f) // one row more must be worth it
            best = { rows, size, scale };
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

// Which rows are best depends on both directions, so the cards take their places with the second.
void Shelf::Place(Axis axis)
{
    const std::vector<Ptr<Node>> cards = ShownChildren();
    const Vec2 card = CardSize(cards);
    for (const Ptr<Node>& one : cards)
        SetSize(*one, axis, card.*axis);
    if (axis == X)
        return;
    const Arrangement all = Arrange(cards, { Room(X), Room(Y) });
    Vec2 place { 0, (all.size.y - card.y) / 2 };
    for (size_t row = 0, first = 0; row < all.rows; ++row) {
        const size_t count = (cards.size() - first + all.rows - row - 1) / (all.rows - row);
        place.x = -float(count - 1) * (card.x + spacing.x) / 2;
        for (size_t i = first; i < first + count; ++i) {
            if (cards[i]) {
                cards[i]->SetScale(all.scale);
                cards[i]->SetLocalPosition(GetNode().LocalRect().Centre() + place * all.scale);
            }
            place.x += card.x + spacing.x;
        }
        place.y -= card.y + spacing.y;
        first += count;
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
