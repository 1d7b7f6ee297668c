#include "engine/motion/Tween.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/motion/Way.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {

// The running ones in the order in which they came; it owns them.
class TweenList {
public:
    static inline std::vector<Own<Tween>> running;

    static void Run()
    {
        const size_t count = running.size(); // those that come meanwhile begin in the next frame
        for (size_t i = 0; i < count; ++i) {
            const Ptr<Tween> tween = running[i];
            if (!tween)
                continue;
            if (!tween->paused && Clock::FrameTime() > 0)
                Loop::KeepMoving();
            try {
                if (tween->Advance(Clock::FrameTime()) < 0 || !tween)
                    continue;
            } catch (...) {
                LogFailure("tween");
                if (tween && *tween->state == Tween::State::Running)
                    *tween->state = Tween::State::Broken;
            }
            if (tween)
                tween->Destroy();
        }
        std::erase_if(running, [](const Own<Tween>& tween) { return !tween; });
    }

    template<class F>
    static void ForEach(const Object& target, F act)
    {
        const std::vector<Ptr<Tween>> all(running.begin(), running.end());
        for (const Ptr<Tween>& tween : all) {
            if (tween && tween->target == &target)
                act(*tween);
        }
    }
};
static const Loop::Join joined(Loop::Phase::Tween, &TweenList::Run);

Tween::Tween(Object* target, Seconds duration)
    : target(target), hasTarget(target), duration(std::max(0.0, duration.count())), ease(&Eases::OutQuad)
{
    TweenList::running.emplace_back(this);
}

Tween::~Tween() = default;

void Tween::BeforeDestroy()
{
    if (TargetIsGone())
        *state = State::Broken;
}

Ptr<Tween> Tween::SetEase(Ease value)
{
    ease = std::move(value);
    return this;
}
Ptr<Tween> Tween::OnEnd(Action action)
{
    onEnd = std::move(action);
    return this;
}
Ptr<Tween> Tween::OnStep(Action action)
{
    onStep = std::move(action);
    return this;
}
Ptr<Tween> Tween::Repeat(int times, bool back)
{
    rounds = times ? times : 1;
    thereAndBack = back;
    return this;
}

double Tween::AdvanceRound(double time)
{
    passed += time;
    const bool ended = passed >= duration - 1e-9;
    const float part = ended ? 1 : float(passed / duration);
    Show(ease(backwards ? 1 - part : part));
    return ended ? std::max(0.0, passed - duration) : -1;
}

double Tween::Advance(double time)
{
    const Ptr<Tween> self = this; // any action may kill it
    if (TargetIsGone()) {
        Destroy();
        return -1;
    }
    if (paused)
        return -1;
    if (!std::exchange(begun, true))
        Begin();
    constexpr int mostRounds = 1000; // in a frame, which those without length must not hold
    for (int turn = 1;; ++turn) {
        const double before = time;
        const unsigned start = restarts;
        time = AdvanceRound(time);
        if (!self)
            return -1;
        onStep();
        if (time < 0 || !self || TargetIsGone() || restarts != start) // any action may set it back
            return -1;
        if (++round == rounds)
            break;
        StartRound();
        backwards = thereAndBack && !backwards;
        if ((rounds < 0 && time >= before) || turn == mostRounds)
            return -1;
    }
    *state = State::Ended;
    onEnd();
    return self ? time : -1;
}

void Tween::Complete()
{
    if (*state != State::Running)
        return;
    const Ptr<Tween> self = this;
    *state = State::Ended; // first, since its own actions may ask for this again
    if (!std::exchange(begun, true))
        Begin();
    AdvanceRound(1e9);
    if (!self)
        return;
    onEnd();
    if (self)
        Destroy();
}

void Tween::Restart()
{
    ++restarts;
    passed = 0;
    round = 0;
    backwards = false;
    if (begun && !TargetIsGone())
        Show(ease(0));
}

void Tween::KillAll(const Object& target)
{
    TweenList::ForEach(target, [](Tween& tween) { tween.Kill(); });
}
void Tween::KillEverything()
{
    const std::vector<Ptr<Tween>> all(TweenList::running.begin(), TweenList::running.end());
    for (const Ptr<Tween>& tween : all) {
        if (tween)
            tween->Kill();
    }
}
size_t Tween::Count() { return std::ranges::count_if(TweenList::running, &Own<Tween>::operator bool); }

// ---- Nodes

Ptr<Tween> MoveTo(Ptr<Node> node, Vec3 to, Seconds duration)
{
    return Animate<Vec3>(
        node.Get(), [=] { return node->LocalPosition(); }, [=](Vec3 p) { node->SetLocalPosition(p); }, to, duration);
}

Ptr<Tween> MoveXTo(Ptr<Node> node, float to, Seconds duration)
{
    const auto set = [=](float x) { node->SetLocalPosition({ x, node->LocalPosition().y, node->LocalPosition().z }); };
    return Animate<float>(node.Get(), [=] { return node->LocalPosition().x; }, set, to, duration);
}

Ptr<Tween> MoveYTo(Ptr<Node> node, float to, Seconds duration)
{
    const auto set = [=](float y) { node->SetLocalPosition({ node->LocalPosition().x, y, node->LocalPosition().z }); };
    return Animate<float>(node.Get(), [=] { return node->LocalPosition().y; }, set, to, duration);
}

Ptr<Tween> MoveAnchoredTo(Ptr<Node> node, Vec2 to, Seconds duration)
{
    const auto set = [=](Vec2 p) { node->SetAnchoredPosition({ p, node->AnchoredPosition().z }); };
    return Animate<Vec2>(node.Get(), [=] { return node->AnchoredPosition().XY(); }, set, to, duration);
}

Ptr<Tween> MoveWorldTo(Ptr<Node> node, Vec3 to, Seconds duration)
{
    return Animate<Vec3>(
        node.Get(), [=] { return node->WorldPosition(); }, [=](Vec3 p) { node->SetWorldPosition(p); }, to, duration);
}

Ptr<Tween> ScaleTo(Ptr<Node> node, Vec3 to, Seconds duration)
{
    return Animate<Vec3>(node.Get(), [=] { return node->Scale(); }, [=](Vec3 s) { node->SetScale(s); }, to, duration);
}

Ptr<Tween> TurnBy(Ptr<Node> node, Vec3 by, Seconds duration) // the start is read when it begins
{
    const auto from = std::make_shared<Vec3>();
    const auto get = [=] {
        *from = node->Rotation();
        return 0.f;
    };
    return Animate<float>(node.Get(), get, [=](float part) { node->SetRotation(*from + by * part); }, 1, duration);
}

Ptr<Tween> TurnTo(Ptr<Node> node, Vec3 to, Seconds duration)
{
    const auto get = [=] {
        // The same angles, a whole number of turns nearer.
        const Vec3 from = node->Rotation();
        const auto near = [](float angle, float goal) { return goal + std::remainder(angle - goal, 360.f); };
        return Vec3(near(from.x, to.x), near(from.y, to.y), near(from.z, to.z));
    };
    return Animate<Vec3>(node.Get(), get, [=](Vec3 r) { node->SetRotation(r); }, to, duration);
}

// A field of a component, which is also the target.
template<class C, class T>
static Ptr<Tween> FieldTo(Ptr<C> component, T C::* field, T to, Seconds duration)
{
    return Animate<T>(
        component.Get(), [=] { return (*component).*field; }, [=](T value) { (*component).*field = value; }, to,
        duration);
}

Ptr<Tween> ColourTo(Ptr<Graphic> graphic, Colour to, Seconds duration)
{
    return FieldTo(graphic, &Graphic::colour, to, duration);
}
Ptr<Tween> FadeTo(Ptr<AlphaGroup> group, float to, Seconds duration)
{
    return FieldTo(group, &AlphaGroup::alpha, to, duration);
}
Ptr<Tween> FillTo(Ptr<Image> image, float to, Seconds duration) { return FieldTo(image, &Image::amount, to, duration); }

Ptr<Tween> SizeTo(Ptr<Node> node, Vec2 to, Seconds duration)
{
    return Animate<Vec2>(node.Get(), [=] { return node->Size(); }, [=](Vec2 s) { node->SetSize(s); }, to, duration);
}

Ptr<Tween> MoveAlong(Ptr<Node> node, List<Vec3> points, Seconds duration, float forward)
{
    const auto way = std::make_shared<Way>();
    const auto start = [=] {
        List<Vec3> all { node->LocalPosition() };
        all.insert(all.end(), points.begin(), points.end());
        *way = Way(std::move(all));
        return 0.f;
    };
    const auto show = [=](float part) {
        const Vec3 here = way->At(part);
        node->SetLocalPosition(here);
        const Vec3 ahead = way->At(part + 0.001f) - here;
        if (!forward || ahead.XY() == Vec2())
            return;
        // A figure that looks the other way is mirrored, never upside down.
        const bool left = ahead.x < 0;
        const float slope = std::atan2(ahead.y, std::abs(ahead.x)) * 57.29578f;
        const Vec3 scale = node->Scale();
        node->SetScale({ std::abs(scale.x) * (left == (forward > 0) ? -1 : 1), scale.y, scale.z });
        node->SetRotation({ 0, 0, left ? -slope : slope });
    };
    return Animate<float>(node.Get(), start, show, 1, duration);
}

// ---- Sequences

Ptr<Sequence> Sequence::Then(Ptr<Tween> tween)
{
    for (Own<Tween>& own : TweenList::running) {
        if (Ptr<Tween>(own) != tween)
            continue;
        if (!hasTarget) { // it ends with what it moves first
            target = tween->target;
            hasTarget = tween->hasTarget;
        }
        steps.push_back(std::move(own));
        break;
    }
    return this;
}

Ptr<Sequence> Sequence::ThenWait(Seconds pause)
{
    return Then(Animate<float>(nullptr, [] { return 0.f; }, [](float) {}, 1, pause));
}

Ptr<Sequence> Sequence::ThenCall(Action action)
{
    ThenWait(0s);
    steps.back()->OnEnd(std::move(action));
    return this;
}

double Sequence::AdvanceRound(double time)
{
    const Ptr<Sequence> self = this;
    for (; current < steps.size(); ++current) {
        const Ptr<Tween> step = steps[current];
        if (!step) // killed on its own
            continue;
        const unsigned start = restarts;
        time = step->Advance(time);
        if (!self || time < 0 || restarts != start)
            return -1;
    }
    return time;
}

void Sequence::StartRound()
{
    current = 0;
    for (size_t i = steps.size(); i-- > 0;) { // the last to move a thing goes back first
        if (steps[i])
            steps[i]->Restart();
    }
}

void Sequence::Restart()
{
    Tween::Restart();
    StartRound();
}

}
