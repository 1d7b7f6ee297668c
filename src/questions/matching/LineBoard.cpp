#include "questions/matching/LineBoard.h"

#include "engine/graphics/Screen.h"
#include "foundation/Angles.h"
#include "questions/matching/MatchCard.h"

namespace QuillbayTemplate {

FIELDS(JoinLine, Component, from, to)
FIELDS(LineBoard, LayoutGroup, lines, left, right, narrowest, highest, gap, spacing)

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

void LineBoard::Place(Layout::Axis axis) { axis == Layout::X ? PlaceColumns() : PlaceRows(); }

void LineBoard::PlaceColumns()
{
    const auto Wanted = [this](const Node& column) {
        float width = narrowest;
        for (const Ptr<MatchCard>& card : column.AllBelow<MatchCard>())
            width = std::max(width, card->WantedWidth());
        return width;
    };
    const float room = Room(Layout::X) - gap, wanted[] { Wanted(*left), Wanted(*right) };
    const auto Given = [room](float width, float other) { return std::min(width, std::max(room / 2, room - other)); };
    const float widths[] { Given(wanted[0], wanted[1]), Given(wanted[1], wanted[0]) };
    const float between = std::clamp(Room(Layout::X) - widths[0] - widths[1], gap, 1.5f * gap);
    const float start = -(widths[0] + between + widths[1]) / 2;
    const float middles[] { start + widths[0] / 2, start + widths[0] + between + widths[1] / 2 };
    for (const int side : { 0, 1 }) {
        for (const Ptr<MatchCard>& card : (side ? right : left)->AllBelow<MatchCard>()) {
            card->GetNode().SetWidth(widths[side]);
            card->GetNode().SetLocalPosition({ middles[side], card->GetNode().LocalPosition().y });
        }
    }
}

void LineBoard::PlaceRows()
{
    for (const Ptr<Node>& column : { left, right }) {
        const List<Ptr<MatchCard>> cards = column->AllBelow<MatchCard>();
        const float share = Room(Layout::Y) / float(std::max<size_t>(cards.size(), 1));
        const float largest = highest * std::clamp(Screen::CanvasSize().y / Screen::reference.y, 1.f, 1.2f);
        const float height = std::min(share - std::min(spacing, share / 6), largest);
        const float step = std::min(share, height + 2 * spacing);
        float y = step * float(cards.size() - 1) / 2;
        for (const Ptr<MatchCard>& card : cards) {
            card->GetNode().SetHeight(height);
            card->GetNode().SetLocalPosition({ card->GetNode().LocalPosition().x, y });
            y -= step;
        }
    }
    for (const Ptr<JoinLine>& line : lines->AllBelow<JoinLine>())
        line->Follow();
}

}
