#pragma once
#include "engine/ui/LayoutGroup.h"

namespace QuillbayTemplate {

using namespace engine;

// Runs from one node to another, wherever they are.
class JoinLine final : public Component {
    HAS_FIELDS
public:
    Ptr<Node> from, to;

    void Follow();
};

// Two columns of cards, and the lines between them. The cards of a column are as wide as the widest asks for, and all
// are as high as there is room.
class LineBoard final : public LayoutGroup {
    HAS_FIELDS
public:
    Ptr<Node> lines, left, right; // each as large as the board
    float gap = 380, spacing = 36;

    Ptr<Node> Draw(const Node& original, Ptr<Node> from, Ptr<Node> to);
    void Place(Layout::Axis axis) override;

protected:
    float ContentSize(Layout::Axis axis) const override { return GetNode().Size().*axis; }

private:
    void PlaceColumns();
    void PlaceRows();
};

}
