#include "questions/sentences/WordRows.h"

#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"

namespace QuillbayTemplate {

using namespace engine::Layout;

FIELDS(WordRows, LayoutGroup, spacing, evenly, glides)

WordRows::Arrangement WordRows::Break(const std::vector<Vec2>& sizes, float width) const
{
    Arrangement all;
    for (const Vec2& size : sizes) {
        if (all.lines.empty() || all.lines.back().size.x + spacing.x + size.x > width)
            all.lines.push_back({ all.lines.empty() ? 0 : all.lines.back().end, { -spacing.x, 0 } });
        Line& line = all.lines.back();
        ++line.end;
        line.size = { line.size.x + spacing.x + size.x, std::max(line.size.y, size.y) };
    }
    for (const Line& line : all.lines)
        all.size = { std::max(all.size.x, line.size.x), all.size.y + line.size.y + spacing.y };
    all.size.y = std::max(0.f, all.size.y - spacing.y);
    return all;
}

WordRows::Arrangement WordRows::Arrange(const std::vector<Ptr<Node>>& nodes, float height) const
{
    std::vector<Vec2> sizes;
    for (const Ptr<Node>& word : nodes)
        sizes.push_back({ WantedSize(*word, X, true), WantedSize(*word, Y, true) });
    float width = Room(X), scale = std::clamp(Screen::CanvasSize().y / Screen::reference.y, 1.f, 1.2f);
    Arrangement all = Break(sizes, width / scale);
    while ((all.size.x * scale > width + 1 || all.size.y * scale > height + 1) && scale > 0.1f) {
        scale *= 0.95f;
        all = Break(sizes, width / scale);
    }
    for (Arrangement narrower = all; evenly && narrower.lines.size() == all.lines.size() && width > 1;) {
        all = narrower;
        width *= 0.95f;
        narrower = Break(sizes, width / scale);
    }
    all.scale = scale;
    return all;
}

float WordRows::ContentSize(Axis axis) const
{
    constexpr float any = 10000;
    const std::vector<Ptr<Node>> awaited(expected.begin(), expected.end());
    const Arrangement all = Arrange(awaited.empty() ? ShownChildren() : awaited, any);
    return all.size.*axis * all.scale;
}

void WordRows::Place(Axis axis)
{
    const std::vector<Ptr<Node>> children = ShownChildren();
    for (const Ptr<Node>& child : children)
        SetSize(*child, axis, WantedSize(*child, axis, true));
    if (axis == X)
        return;
    const Arrangement all = Arrange(children, Room(Y));
    const std::vector<Word> before = std::exchange(words, {});
    const Rect rect = GetNode().LocalRect();
    float top = rect.Top() - StartOf(Y, all.size.y * all.scale);
    for (const Line& line : all.lines) {
        float left = rect.x + StartOf(X, line.size.x * all.scale);
        lineHeight = line.size.y * all.scale;
        while (words.size() < line.end) {
            const Ptr<Node>& child = children[words.size()];
            const float width = child->Width() * all.scale;
            words.push_back({ child, { left + width / 2, top - lineHeight / 2 } });
            left += width + spacing.x * all.scale;
        }
        top -= lineHeight + spacing.y * all.scale;
    }
    for (const Word& word : words) {
        const auto IsIt = [&word](const Word& other) { return other.node == word.node; };
        word.node->SetScale(all.scale);
        if (!glides || std::none_of(before.begin(), before.end(), IsIt))
            word.node->SetLocalPosition(word.place);
        else if (word.node->LocalPosition().XY() != word.place)
            MoveTo(word.node, word.place, 0.1s);
    }
}

size_t WordRows::IndexAt(Vec2 point, const Node& word) const
{
    const auto IsBefore = [&](const Word& other) {
        const float below = other.place.y - point.y;
        const bool isInLine = std::abs(below) <= lineHeight / 2;
        return other.node != &word && (isInLine ? other.place.x < point.x : below > 0);
    };
    return size_t(std::count_if(words.begin(), words.end(), IsBefore));
}

}
