#include "questions/matching/LineBoard.h"

#include "engine/graphics/Screen.h"
#include "foundation/Angles.h"

namespace QuillbayTemplate {

FIELDS(JoinLine, Component, from, to)
FIELDS(LineBoard, LayoutGroup, lines, left, right, gap, spacing)

void JoinLine::Follow()
{
    if (!from || !to)
        return;
    Node& line = GetNode();
    const Vec3 start = line.Parent()->ToLocal(from->RootPosition()), end = line.Parent()->ToLocal(to->RootPosition());
    line.SetLocalPosition(start);
    line.SetRotation({ 0, 0, -Utils::GetLineAngle(start, end) });
    line.SetWidth((end - start).Length());
}

Ptr<Node> LineBoard::Draw(const Node& original, Ptr<Node> from, Ptr<Node> to)
{
    const Ptr<Node> line = original.Clone(lines.Get());
    const Ptr<JoinLine> ends = line->Get<JoinLine>();
    ends->from = from;
    ends->to = to;
    ends->Follow();
    return line;
}

static std::vector<Ptr<Node>> CardsOf(const Node& column)
{
    std::vector<Ptr<Node>> cards(column.Children().begin(), column.Children().end());
    std::erase_if(cards, [](const Ptr<Node>& card) { return !card->IsShown(); });
    return cards;
}

static float LargestOf(const Node& column, Layout::Axis axis)
{
    float largest = 0;
    for (const Ptr<Node>& card : CardsOf(column))
        largest = std::max(largest, Layout::WantedSize(*card, axis, true));
    return largest;
}

void LineBoard::Place(Layout::Axis axis) { axis == Layout::X ? PlaceColumns() : PlaceRows(); }

// A wide column may take what a narrow one leaves.
void LineBoard::PlaceColumns()
{
    const float room = Room(Layout::X) - gap;
    const float wanted[] { LargestOf(*left, Layout::X), LargestOf(*right, Layout::X) };
    const auto Given = [room](float width, float other) { return std::min(width, std::max(room / 2, room - other)); };
    const float widths[] { Given(wanted[0], wanted[1]), Given(wanted[1], wanted[0]) };
    const float between = std::clamp(Room(Layout::X) - widths[0] - widths[1], gap, 1.5f * gap);
    const float start = -(widths[0] + between + widths[1]) / 2;
    const float middles[] { start + widths[0] / 2, start + widths[0] + between + widths[1] / 2 };
    for (const int side : { 0, 1 }) {
        for (const Ptr<Node>& card : CardsOf(side ? *right : *left)) {
            card->SetWidth(widths[side]);
            card->SetLocalPosition({ middles[side], card->LocalPosition().y });
        }
    }
}

void LineBoard::PlaceRows()
{
    const float wanted = std::max(LargestOf(*left, Layout::Y), LargestOf(*right, Layout::Y));
    const float highest = wanted * std::clamp(Screen::CanvasSize().y / Screen::reference.y, 1.f, 1.2f);
    for (const Ptr<Node>& column : { left, right }) {
        const std::vector<Ptr<Node>> cards = CardsOf(*column);
        const float share = Room(Layout::Y) / float(std::max<size_t>(cards.size(), 1));
        const float height = std::min(share - std::min(spacing, share / 6), highest);
        const float step = std::min(share, height + 2 * spacing);
        float y = step * float(cards.size() - 1) / 2;
        for (const Ptr<Node>& card : cards) {
            card->SetHeight(height);
            card->SetLocalPosition({ card->LocalPosition().x, y });
            y -= step;
        }
    }
    for (const Ptr<JoinLine>& line : lines->AllBelow<JoinLine>())
        line->Follow();
}

}
