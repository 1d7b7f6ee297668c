#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Keys.h"

#include <optional>

namespace engine {

struct PointerEvent {
    Vec2 position; // in pixels, from the lower left corner of the screen
    Vec2 pressed; // where the press began
    Vec2 moved; // since the event before
    int finger = 0; // the mouse is 0
    int button = 0; // left, right, middle
    bool isWheel = false; // the drag is a turn of the mouse's wheel
    bool isTouch = false; // of a finger, not the mouse
    bool wentDown = false, wentUp = false; // told only by Pointer::Steps()
    bool isCutOff = false; // the app lost the focus: nobody has lifted the finger
    Ptr<Node> under; // what it hit, which a tap may have closed since

    Vec2 On(const Node& node) const; // the position, as a local point of this node
};

// What a component takes part in. A tap hits the graphic in front that catches taps; the event goes to the nearest
// node, from there upwards, with components that handle this kind: a button's label lets the tap pass up to the button.
struct TakesPresses {
    virtual void OnPointerDown(const PointerEvent&) { }
    virtual void OnPointerUp(const PointerEvent&) { } // wherever the pointer is by then
};
struct TakesClicks {
    virtual void OnPointerClick(const PointerEvent&) = 0; // no drag has come between
};
struct TakesDrags { // once it has moved far enough; then wherever it goes
    virtual float Slip(Vec2) const { return 10; } // canvas units that a finger may slip from this pixel and still tap
    virtual void OnBeginDrag(const PointerEvent&) { }
    virtual void OnDrag(const PointerEvent&) { }
    virtual void OnEndDrag(const PointerEvent&) { }
};
struct TakesHovering {
    virtual void OnPointerEnter(const PointerEvent&) { }
    virtual void OnPointerExit(const PointerEvent&) { }
};

// The finger that drags a node. Others are none of its business.
class Grip {
public:
    void Take(const Node& node, const PointerEvent& event); // where the press began
    bool Drag(Node& node, const PointerEvent& event) const; // the node goes with it; false: it is another finger
    bool Release(const PointerEvent& event); // false: it is another finger
    void LetGo() { finger.reset(); }
    bool IsHeld() const { return finger.has_value(); }

private:
    std::optional<int> finger;
    Vec2 offset; // from there to the node's place
};

// The mouse and the fingers. What happens between two frames is kept for the next one, however short it was.
namespace Pointer {

// As the window or a test reports it.
void Press(Vec2 position, int finger = 0, int button = 0, bool touch = false);
void Move(Vec2 position, int finger = 0);
void Release(Vec2 position, int finger = 0, bool lifted = false); // a lifted finger is nowhere, the mouse stays there
void Turn(Vec2 position, Vec2 wheel);
void LetGo(); // the app lost the focus: every gesture ends where it is, and is no click

// For screens that follow fingers, whatever lies below them: first where each one has been since an earlier frame, then
// what they did in this one, in order. The mouse is one while its left button is down.
const std::vector<PointerEvent>& Steps();
bool WentDown(); // any of them, in this frame

Vec2 Position(); // of the last event
bool IsSecondTap(); // of a double tap: the last tap came soon after another one at its place, and should undo nothing
size_t Fingers();
Ptr<Node> Under(Vec2 position); // what a tap would hit
void Reset();

}

}
