#pragma once
#include "engine/scene/Component.h"

namespace engine {

class Camera;
class Graphic;
class Painter;

// From back to front. The layer decides first, then the order, then the tree.
NAMED_ENUM(SortingLayer, Default, UISceneFst, UISceneSnd, UIWindowFst, UIWindowSnd, UITopLayer, UIMaxTopLayer)

// What lies below it is drawn. A root's canvas fills the screen; one inside another is drawn in its place in the tree,
// or, when it overrides the sorting, by its own layer and order. Taps follow the same order.
class Canvas final : public Component {
    HAS_FIELDS
public:
    bool OverridesSorting() const { return overrideSorting; }
    void SetOverridesSorting(bool on) { overrideSorting = on; }
    SortingLayer Layer() const { return layer; }
    void SetLayer(SortingLayer value) { layer = value; }
    int Order() const { return order; }
    void SetOrder(int value) { order = value; }

    Ptr<Camera> camera; // none: that of the canvas around it, else straight from the front

    void WhenEnabled() override;
    void ShowIn(DrawList& list) override;

    // The one in front that catches taps at this point of the canvas; null when there is none.
    static Ptr<Graphic> At(Vec2 point);
    static void DrawAll(Painter& painter);

private:
    void FillScreen();

    bool overrideSorting = false;
    SortingLayer layer = SortingLayer::Default;
    int order = 0;
};

}
