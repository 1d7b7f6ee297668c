#pragma once
#include "engine/graphics/Painter.h"
#include "engine/scene/Component.h"

namespace engine {

// What is drawn on a node.
class Graphic : public Component {
    HAS_FIELDS
public:
    Colour colour;
    Colour waitingColour { 0, 0, 0, 0 }; // while the button that it belongs to can't be pressed; transparent: as ever
    bool catchesTaps = true;

    void ShowIn(DrawList& list) override;
    virtual void Draw(Painter& painter) = 0; // place, alpha and clipping are set
    virtual bool HidesAll() const { return false; } // that lies behind its rectangle
    virtual void Prepare() { } // what takes a moment, while nobody sees it yet
    virtual bool Covers(Vec2 local) const; // does a tap at this point hit it? The whole rectangle, unless overridden

protected:
    float Waiting() const; // 0 to 1: as its button shows it
    Colour Shade() const; // to be drawn with
};

}
