#pragma once
#include "engine/scene/Node.h"

namespace engine {

// Where something smaller stands in a rectangle.
NAMED_ENUM(Alignment, TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight)
inline Vec2 PartOf(Alignment value) // 0 to 1, from the upper left corner
{
    return { float(int(value) % 3) / 2, float(int(value) / 3) / 2 };
}

// What knows the size that its content would like: texts, images, groups. Below 0 is any size.
struct KnowsItsSize {
    virtual float PreferredWidth() = 0;
    virtual float PreferredHeight() = 0; // at the width that its node has
};

// Sizes and places that follow from the content. Whatever changes is marked, and the layout pass of the frame sees to
// it; a screen that stands still lays out nothing.
namespace Layout {

void Mark(Node& node); // for the next pass

// At once, in both directions: a rectangle and what its groups hold.
void Rebuild(Node& node);
// At once, everything that is shown below a root, itself included: first all size fitters, then all groups.
void RebuildBelow(Node& root);

size_t Count(); // rectangles that were laid out so far

// For fitters and groups.
using Axis = float Vec2::*;
constexpr Axis X = &Vec2::x, Y = &Vec2::y;
// What the content prefers, when that is asked for or a fitter is on the node; else the size that it has.
float WantedSize(const Node& node, Axis axis, bool preferred = false);
void SetSize(Node& node, Axis axis, float size);

}

}
