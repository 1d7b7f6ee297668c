#pragma once
#include "engine/ui/Layout.h"

namespace engine {

// How large a group makes its children along an axis. A child with a size fitter always has the size that it prefers.
NAMED_ENUM(ChildSize, Own, Preferred, Fill)

// Places the children of its node, in their order; hidden ones take no room. Switched off, they stay where they are.
class LayoutGroup : public Component, public KnowsItsSize {
    HAS_FIELDS
public:
    const Margins& Padding() const { return padding; }
    void SetAlignment(Alignment value) { Set(alignment, value); }

    float PreferredWidth() override { return ContentSize(Layout::X) + padding.left + padding.right; }
    float PreferredHeight() override { return ContentSize(Layout::Y) + padding.bottom + padding.top; }
    virtual void Place(Layout::Axis axis) = 0; // sizes and places of the children

    void WhenEnabled() override { Layout::Mark(GetNode()); }
    void WhenResized() override { Layout::Mark(GetNode()); }
    void WhenChildrenChanged() override { Layout::Mark(GetNode()); }

protected:
    virtual float ContentSize(Layout::Axis axis) const = 0;
    std::vector<Ptr<Node>> ShownChildren() const; // hooks may change the tree meanwhile
    float Room(Layout::Axis axis) const; // between the paddings
    float StartOf(Layout::Axis axis, float content) const; // where content of this size begins, from the upper left
    void Put(Node& child, Layout::Axis axis, float start, float size);

    template<class T>
    void Set(T& field, const T& value)
    {
        if (field == value)
            return;
        field = value;
        Layout::Mark(GetNode());
    }

private:
    Margins padding;
    Alignment alignment = Alignment::Centre;
};

// One child beside the other, or below it.
class LineGroup : public LayoutGroup {
    HAS_FIELDS
public:
    void SetSpacing(float value) { Set(spacing, value); }
    void Place(Layout::Axis axis) override;

protected:
    explicit LineGroup(Layout::Axis along) : along(along) { }
    float ContentSize(Layout::Axis axis) const override;

private:
    ChildSize SizeAlong(Layout::Axis axis) const { return axis == Layout::X ? childWidth : childHeight; }

    Layout::Axis along;
    float spacing = 0;
    ChildSize childWidth = ChildSize::Own, childHeight = ChildSize::Own;
};
class Row final : public LineGroup {
    HAS_FIELDS
public:
    Row() : LineGroup(Layout::X) { }
};
class Column final : public LineGroup {
    HAS_FIELDS
public:
    Column() : LineGroup(Layout::Y) { }
};

// Cells of one size, row by row.
class Grid final : public LayoutGroup {
    HAS_FIELDS
public:
    int Columns() const { return columns; }
    void SetColumns(int value) { Set(columns, value); }
    Vec2 Cell() const { return cell; }
    void SetCell(Vec2 value) { Set(cell, value); }
    void SetSpacing(Vec2 value) { Set(spacing, value); }
    void Place(Layout::Axis axis) override;

protected:
    float ContentSize(Layout::Axis axis) const override;

private:
    float Extent(Layout::Axis axis, size_t cells) const;

    int columns = 1;
    Vec2 cell { 100, 100 }, spacing;
};

}
