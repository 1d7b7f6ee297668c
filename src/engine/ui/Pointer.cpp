#include "engine/ui/Pointer.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Screen.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

#include <map>
#include <span>

namespace engine {

Vec2 PointerEvent::On(const Node& node) const
{
    return Camera::ViewOf(node).Under(Screen::ToCanvas(position), node.ToRoot()).value_or(Vec2());
}

void Grip::Take(const Node& node, const PointerEvent& event)
{
    finger = event.finger;
    offset = node.LocalPosition().XY() - node.Parent()->ToLocal(Screen::ToCanvas(event.pressed)).XY();
}

bool Grip::Drag(Node& node, const PointerEvent& event) const
{
    if (finger != event.finger)
        return false;
    node.SetLocalPosition(event.On(*node.Parent()) + offset);
    return true;
}

bool Grip::Release(const PointerEvent& event)
{
    if (finger != event.finger)
        return false;
    LetGo();
    return true;
}

namespace Pointer {

namespace {

struct Happening {
    enum { Down, Moved, Up, Wheel } what;
    Vec2 position;
    int finger = 0, button = 0;
    Vec2 wheel;
    bool lifted = false, touch = false;
};
struct Finger {
    PointerEvent event;
    std::vector<Ptr<Node>> hovered;
    Ptr<Node> press, click, drag;
    float slip = 0; // in canvas units: further on, the press is a drag
    bool down = false, dragging = false;
};

struct Tap {
    Vec2 position;
    double time = -1, last = -1; // of those that follow it
};

std::vector<Happening> waiting;
std::map<int, Finger> fingers;
std::vector<PointerEvent> steps;
Vec2 position;
Tap heard;
bool isSecondTap = false;

template<class Kind>
Kind* HandlerOn(const Node& node)
{
    for (const Own<Component>& component : node.Components()) {
        Kind* handler = component->IsActive() ? dynamic_cast<Kind*>(component.Get()) : nullptr;
        if (handler)
            return handler;
    }
    return nullptr;
}

// The nearest node that handles this kind of event, from a node upwards.
template<class Kind>
Ptr<Node> Handler(Ptr<Node> node)
{
    while (node && !HandlerOn<Kind>(*node))
        node = node->Parent();
    return node;
}

// All its components of this kind hear it; what was hidden or destroyed meanwhile hears nothing more.
template<class Kind>
void Tell(const Ptr<Node>& node, void (Kind::*handle)(const PointerEvent&), const PointerEvent event)
{
    if (!node)
        return;
    const std::vector<Ptr<Component>> components(node->Components().begin(), node->Components().end());
    for (const Ptr<Component>& component : components) {
        Kind* handler = component && component->IsActive() ? dynamic_cast<Kind*>(component.Get()) : nullptr;
        if (!handler)
            continue;
        try {
            (handler->*handle)(event);
        } catch (...) {
            LogFailure((component->GetClass().fullName + " on " + component->GetNode().Path()).c_str());
        }
    }
}

void Hover(Finger& finger, const Ptr<Node>& under)
{
    std::vector<Ptr<Node>> now;
    for (Ptr<Node> node = Handler<TakesHovering>(under); node; node = Handler<TakesHovering>(node->Parent()))
        now.push_back(node);
    const std::vector<Ptr<Node>> before = std::exchange(finger.hovered, now);
    const PointerEvent event = finger.event;
    const auto has
        = [](const auto& list, const Ptr<Node>& one) { return std::find(list.begin(), list.end(), one) != list.end(); };
    for (const Ptr<Node>& node : before) {
        if (!has(now, node))
            Tell(node, &TakesHovering::OnPointerExit, event);
    }
    for (const Ptr<Node>& node : now) {
        if (!has(before, node))
            Tell(node, &TakesHovering::OnPointerEnter, event);
    }
}

bool AreNear(Vec2 one, Vec2 other) { return (one - other).Length() < 120 * Screen::Scale(); } // on a phone, 7 mm

// Taps that follow at once belong to the one that was heard, however many they are and whatever lies there by then. But
// who goes on for long means it.
bool FollowsATap(Vec2 place)
{
    constexpr double soon = 0.4, most = 1.5;
    const double now = Clock::Time();
    const bool follows = AreNear(place, heard.position) && now < heard.last + soon && now < heard.time + most;
    if (follows)
        heard.last = now;
    return follows;
}

// What it touches. None for a thumb that holds the tablet.
Ptr<Node> ThingOf(const Finger& finger)
{
    return finger.press ? finger.press : finger.drag ? finger.drag : finger.click;
}

// A flat finger comes as two on some screens. The one that only holds is in nobody's way.
bool IsBesideAnother(const Finger& finger)
{
    return std::any_of(fingers.begin(), fingers.end(), [&finger](const auto& one) {
        const Finger& other = one.second;
        return &other != &finger && (other.click || other.drag) && ThingOf(other) == ThingOf(finger)
            && AreNear(other.event.position, finger.event.position);
    });
}

// For those who follow fingers.
void Note(PointerEvent step, bool wentDown = false, bool wentUp = false)
{
    step.wentDown = wentDown;
    step.wentUp = wentUp;
    if (!step.button)
        steps.push_back(step);
}

void Down(Finger& finger, const Happening& happening)
{
    const Ptr<Node> under = Under(happening.position);
    finger = { { happening.position, happening.position, {}, happening.finger, happening.button },
        std::move(finger.hovered) };
    finger.event.isTouch = happening.touch;
    finger.event.under = under;
    finger.down = true;
    Note(finger.event, true);
    finger.press = Handler<TakesPresses>(under);
    finger.click = Handler<TakesClicks>(under);
    finger.drag = Handler<TakesDrags>(under);
    if (IsBesideAnother(finger)) // it only holds what the other one holds
        finger.click = finger.drag = nullptr;
    if (finger.drag)
        finger.slip = HandlerOn<TakesDrags>(*finger.drag)->Slip(happening.position);
    Hover(finger, under);
    Tell(finger.press, &TakesPresses::OnPointerDown, finger.event);
}

void MoveTo(int number, Vec2 place)
{
    Finger& finger = fingers[number];
    finger.event.moved = place - finger.event.position;
    finger.event.position = place;
    finger.event.under = Under(place);
    if (finger.event.moved == Vec2())
        return;
    Hover(finger, finger.event.under);
    if (!finger.down)
        return;
    Note(finger.event);
    if (!finger.dragging && (place - finger.event.pressed).Length() > finger.slip * Screen::Scale()) {
        finger.dragging = true;
        if (finger.drag)
            finger.click = nullptr;
        Tell(finger.drag, &TakesDrags::OnBeginDrag, finger.event);
    }
    if (finger.dragging)
        Tell(finger.drag, &TakesDrags::OnDrag, finger.event);
}

void Up(int number, Vec2 place, bool lifted)
{
    MoveTo(number, place);
    const Finger finger = fingers[number];
    Note(finger.event, false, true);
    fingers[number] = { finger.event, finger.hovered };
    Tell(finger.press, &TakesPresses::OnPointerUp, finger.event);
    const bool follows = FollowsATap(place);
    if (finger.click && Handler<TakesClicks>(Under(place)) == finger.click) {
        isSecondTap = follows;
        if (!follows)
            heard = { place, Clock::Time(), Clock::Time() };
        Tell(finger.click, &TakesClicks::OnPointerClick, finger.event);
    }
    if (finger.dragging)
        Tell(finger.drag, &TakesDrags::OnEndDrag, finger.event);
    if (lifted || number) { // a finger that is gone hovers no more
        Hover(fingers[number], nullptr);
        fingers.erase(number);
    }
}

// What was hidden in the middle of a gesture hears nothing more of it, also when it is shown again.
void ForgetTheHidden()
{
    for (auto& [number, finger] : fingers) {
        for (Ptr<Node>* target : { &finger.press, &finger.click, &finger.drag }) {
            if (*target && !(*target)->IsVisible())
                *target = nullptr;
        }
    }
}

void Wheel(const Happening& happening)
{
    if (fingers[0].down) // a hand that drags has touched the wheel
        return;
    const Ptr<Node> target = Handler<TakesDrags>(Under(happening.position));
    PointerEvent event { happening.position, happening.position, happening.wheel };
    event.isWheel = true;
    Tell(target, &TakesDrags::OnBeginDrag, event);
    event.position += happening.wheel;
    Tell(target, &TakesDrags::OnDrag, event);
    Tell(target, &TakesDrags::OnEndDrag, event);
}

// Of many places between two frames, those count that lead further, and the last one: no finger is quite calm.
bool Counts(const Happening& move, std::span<const Happening> later)
{
    const auto isItsOwn = [&move](const Happening& other) { return other.finger == move.finger; };
    const Vec2 way = move.position - fingers[move.finger].event.position;
    return way.Length() > 40 * Screen::Scale() || std::ranges::none_of(later, isItsOwn);
}

void Run()
{
    steps.clear();
    for (auto& [number, finger] : fingers) {
        finger.event.moved = {};
        if (finger.down)
            Note(finger.event);
    }
    ForgetTheHidden();
    const std::vector<Happening> now = std::exchange(waiting, {});
    for (const Happening& happening : now) {
        Loop::KeepMoving();
        if (happening.what == Happening::Wheel) {
            Wheel(happening);
            continue;
        }
        position = happening.position;
        const bool isDown = fingers[happening.finger].down;
        if (happening.what == Happening::Down && !isDown)
            Down(fingers[happening.finger], happening);
        else if (happening.what == Happening::Moved && Counts(happening, { &happening + 1, now.data() + now.size() }))
            MoveTo(happening.finger, happening.position);
        else if (happening.what == Happening::Up && isDown)
            Up(happening.finger, happening.position, happening.lifted);
    }
    if (Fingers())
        Loop::KeepMoving();
}

const Loop::Join joined(Loop::Phase::Input, &Run);

}

void Press(Vec2 place, int finger, int button, bool touch)
{
    waiting.push_back({ Happening::Down, place, finger, button, {}, false, touch });
}
void Move(Vec2 place, int finger) { waiting.push_back({ Happening::Moved, place, finger, 0, {} }); }
void Release(Vec2 place, int finger, bool lifted)
{
    waiting.push_back({ Happening::Up, place, finger, 0, {}, lifted });
}
void Turn(Vec2 place, Vec2 wheel) { waiting.push_back({ Happening::Wheel, place, 0, 0, wheel }); }

void LetGo()
{
    waiting.clear(); // nobody has seen these, so nothing is to be ended
    for (auto& [number, finger] : fingers) {
        if (!finger.down)
            continue;
        finger.click = nullptr;
        finger.event.isCutOff = true;
        Release(finger.event.position, number);
    }
}

const std::vector<PointerEvent>& Steps() { return steps; }
bool WentDown()
{
    return std::any_of(steps.begin(), steps.end(), [](const PointerEvent& step) { return step.wentDown; });
}
Vec2 Position() { return position; }
bool IsSecondTap() { return isSecondTap; }
size_t Fingers()
{
    return std::count_if(fingers.begin(), fingers.end(), [](const auto& finger) { return finger.second.down; });
}

Ptr<Node> Under(Vec2 place)
{
    const Ptr<Graphic> graphic = Canvas::At(Screen::ToCanvas(place));
    return graphic ? &graphic->GetNode() : nullptr;
}

void Reset()
{
    waiting.clear();
    fingers.clear();
    steps.clear();
    position = {};
    heard = {};
    isSecondTap = false;
}

}

}
