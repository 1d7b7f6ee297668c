/*
 * Groups that size and place the shown children of their node, one axis per call. Place gathers
 * the children, finds where their block starts from the padding and the alignment, and passes each
 * child to Put. ContentSize answers the other question, how much room the children would like,
 * from which the preferred size follows. Offsets count from the upper left corner, and Put alone
 * turns them into local positions.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/ui/SizeFitter.h"

namespace engine {

using namespace Layout;

FIELDS(LayoutGroup, Component, padding, alignment)
FIELDS(LineGroup, LayoutGroup, spacing, childWidth, childHeight)
FIELDS(Row, LineGroup)
FIELDS(Column, LineGroup)
FIELDS(Grid, LayoutGroup, columns, cell, spacing)

std::vector<Ptr<Node>> LayoutGroup::ShownChildren() const
{
    std::vector<Ptr<Node>> shown;
    for (const Own<Node>& child : GetNode().Children()) {
        if (child->IsShown())
            shown.push_back(child);
    }
    return shown;
}

float LayoutGroup::Room(Axis axis) const
{
    return GetNode().Size().*axis - (axis == X ? padding.left + padding.right : padding.bottom + padding.top);
}

float LayoutGroup::StartOf(Axis axis, float content) const
{
    // With a room of 300 and content of 100, Centre adds 100 to the padding. Content larger than
    // the room makes this negative, so when centred it sticks out evenly on both sides.
    return (axis == X ? padding.left : padding.top) + (Room(axis) - content) * PartOf(alignment).*axis;
}

void LayoutGroup::Put(Node& child, Axis axis, float start, float size)
{
    // In a rectangle that fits its content, no child stretches with it: the two cannot follow each other.
    const Ptr<SizeFitter> fitter = Get<SizeFitter>();
    if (Anchors anchors = child.GetAnchors(); anchors.min.*axis != anchors.max.*axis && fitter && fitter->Fits(axis)) {
        // Equal anchors end the stretching, and the size set below is then the child's own.
        anchors.min.*axis = anchors.max.*axis = 0.5f;
        child.SetAnchors(anchors);
    }
    SetSize(child, axis, size);
    if (child.IsDestroyed()) // by a hook
        return;
    const Rect rect = GetNode().LocalRect();
    Vec3 place = child.LocalPosition();
    // The position is that of the pivot, and y points up: a child of height 40 with pivot 0.5 at
    // start 10 lands 30 below the top.
    if (axis == X)
        place.x = rect.x + start + size * child.Pivot().x;
    else
        place.y = rect.Top() - start - size * (1 - child.Pivot().y);
    child.SetLocalPosition(place);
}

// ---- Rows and columns

float LineGroup::ContentSize(Axis axis) const
{
    float total = 0, largest = 0;
    size_t count = 0;
    for (const Ptr<Node>& child : ShownChildren()) {
        // Filling children count with what they prefer, since their share is not known before the
        // group has its size.
        const float size = WantedSize(*child, axis, SizeAlong(axis) != ChildSize::Own);
        // No gap before the first: three of 50 with spacing 10 make 170.
        total += size + (count++ ? spacing : 0);
        largest = std::max(largest, size);
    }
    return axis == along ? total : largest;
}

void LineGroup::Place(Axis axis)
{
    const std::vector<Ptr<Node>> children = ShownChildren();
    const ChildSize rule = SizeAlong(axis);
    const float gaps = axis == along && !children.empty() ? spacing * float(children.size() - 1) : 0;
    // Along the line, the gaps go off first: a room of 320 with three children and spacing 10
    // leaves 100 for each. Across it, a filling child gets the whole room.
    const float share = axis == along ? (Room(axis) - gaps) / float(children.size()) : Room(axis);
    std::vector<float> sizes;
    float total = gaps;
    for (const Ptr<Node>& child : children) {
        sizes.push_back(rule == ChildSize::Fill ? share : WantedSize(*child, axis, rule == ChildSize::Preferred));
        total += sizes.back();
    }
    float start = StartOf(axis, total);
    for (size_t i = 0; i < children.size(); ++i) {
        // A hook may have destroyed this child since the list was made. Its size still counts
        // below, so the others keep their places. Across the line, each child is aligned by
        // itself.
        if (children[i])
            Put(*children[i], axis, axis == along ? start : StartOf(axis, sizes[i]), sizes[i]);
        start += sizes[i] + spacing;
    }
}

// ---- Grids

float Grid::Extent(Axis axis, size_t cells) const
{
    // The last cell has no spacing after it: three of 100 with spacing 10 make 330 - 10 = 320.
    return cells ? (cell.*axis + spacing.*axis) * float(cells) - spacing.*axis : 0;
}

float Grid::ContentSize(Axis axis) const
{
    // At least one column, as the count is divided by it. Rows round up: 7 children in 3 columns
    // need (7 + 2) / 3 = 3.
    const size_t across = size_t(std::max(1, columns));
    return Extent(axis, axis == X ? across : (ShownChildren().size() + across - 1) / across);
}

void Grid::Place(Axis axis)
{
    const std::vector<Ptr<Node>> children = ShownChildren();
    const size_t across = size_t(std::max(1, columns));
    // A single row that is not full is aligned by the cells it has, not by all columns.
    const size_t used = axis == X ? std::min(across, children.size()) : (children.size() + across - 1) / across;
    const float start = StartOf(axis, Extent(axis, used));
    for (size_t i = 0; i < children.size(); ++i) {
        // In 3 columns, child 4 stands in column 1 of row 1, both counted from 0.
        const size_t index = axis == X ? i % across : i / across;
        if (children[i])
            Put(*children[i], axis, start + (cell.*axis + spacing.*axis) * float(index), cell.*axis);
    }
}

}
