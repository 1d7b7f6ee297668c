#pragma once
#include "engine/core/Task.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Node.h"

namespace engine {

class AlphaGroup;
class Graphic;
class Image;

// A motion over game time. It starts at once and reads its start value when it begins. It runs on when its node is
// hidden or the chain that made it has ended; when its target is destroyed, it ends silently. The last of several
// motions of one thing has its way.
//
//     MoveTo(card, { 0, 200 }, 0.3s)->SetEase(Eases::OutBack)->OnEnd(Bind(this, &Screen::OnLanded));
//     co_await ScaleTo(star, 1, 0.2s)->End(Ct());
class Tween : public Object {
public:
    ~Tween() override;

    Ptr<Tween> SetEase(Ease ease);
    Ptr<Tween> OnEnd(Action action);
    Ptr<Tween> OnStep(Action action);
    Ptr<Tween> Repeat(int times, bool thereAndBack = false); // -1: for ever

    void Kill() { Destroy(); } // where it is, without its end action
    void Complete(); // at its end now, with it
    void Pause() { paused = true; }
    void Resume() { paused = false; }
    void Rewind() // back to its beginning, and paused
    {
        Restart();
        paused = true;
    }

    // Goes on when the tween has reached its end. That of a killed tween never comes: its waiter ends with its token.
    auto End(CancelToken token = {})
    {
        const auto now = [state = state] {
            if (*state == State::Broken)
                throw Cancelled();
            return *state == State::Ended;
        };
        return Until(now, std::move(token));
    }

    static void KillAll(const Object& target);
    static void KillEverything();
    static size_t Count();

protected:
    Tween(Object* target, Seconds duration);
    void BeforeDestroy() override;

    virtual void Begin() { }
    virtual void Show(float part) = 0; // eased, from 0 to 1

private:
    friend class Sequence;
    friend class TweenList;
    enum class State { Running, Ended, Broken }; // its target is gone, or it threw: who waits for it ends, too

    // Moves on, and returns what is left of the time once it has ended; below 0 while it has not.
    double Advance(double time);
    virtual double AdvanceRound(double time); // one of its repetitions
    virtual void StartRound() { passed = 0; }
    virtual void Restart(); // what it moves, too
    bool TargetIsGone() const { return hasTarget && !target; }

    Ptr<Object> target;
    bool hasTarget, begun = false, paused = false, thereAndBack = false, backwards = false;
    double duration, passed = 0;
    int rounds = 1, round = 0;
    unsigned restarts = 0;
    Ease ease;
    Action onEnd, onStep;
    std::shared_ptr<State> state = std::make_shared<State>(State::Running);
};

namespace detail {
template<class T, class Get, class Set>
class ValueTween final : public Tween {
public:
    ValueTween(Object* target, Get get, Set set, T to, Seconds duration)
        : Tween(target, duration), get(std::move(get)), set(std::move(set)), to(to)
    {
    }

private:
    void Begin() override { from = get(); }
    void Show(float part) override
    {
        if constexpr (std::is_integral_v<T>)
            set(T(std::lround(from + (double(to) - double(from)) * part)));
        else
            set(part == 1 ? to : Mix<T>(from, to, part));
    }
    Get get;
    Set set;
    T from {}, to;
};
}

// Anything that can be read and written: Animate<float>(this, [this] { return speed; }, [this](float s) { speed = s; },
// 0, 1s)
template<class T, class Get, class Set>
Ptr<Tween> Animate(Object* target, Get get, Set set, T to, Seconds duration)
{
    return new detail::ValueTween<T, Get, Set>(target, std::move(get), std::move(set), to, duration);
}

Ptr<Tween> MoveTo(Ptr<Node> node, Vec3 localPosition, Seconds duration);
Ptr<Tween> MoveXTo(Ptr<Node> node, float x, Seconds duration);
Ptr<Tween> MoveYTo(Ptr<Node> node, float y, Seconds duration);
Ptr<Tween> MoveAnchoredTo(Ptr<Node> node, Vec2 anchoredPosition, Seconds duration);
Ptr<Tween> MoveWorldTo(Ptr<Node> node, Vec3 worldPosition, Seconds duration);
Ptr<Tween> ScaleTo(Ptr<Node> node, Vec3 scale, Seconds duration);
inline Ptr<Tween> ScaleTo(Ptr<Node> node, float scale, Seconds duration)
{
    return ScaleTo(node, { scale, scale, scale }, duration);
}
Ptr<Tween> TurnTo(Ptr<Node> node, Vec3 rotation, Seconds duration); // the short way
Ptr<Tween> TurnBy(Ptr<Node> node, Vec3 rotation, Seconds duration);
Ptr<Tween> ColourTo(Ptr<Graphic> graphic, Colour colour, Seconds duration);
Ptr<Tween> FadeTo(Ptr<AlphaGroup> group, float alpha, Seconds duration);
Ptr<Tween> FillTo(Ptr<Image> image, float amount, Seconds duration);
Ptr<Tween> SizeTo(Ptr<Node> node, Vec2 size, Seconds duration);
// From where it is, smoothly through local points; forward is the node's axis that looks along the way, 0 for none.
Ptr<Tween> MoveAlong(Ptr<Node> node, List<Vec3> points, Seconds duration, float forward = 0);

// One after the other. What a step leaves of a frame's time goes to the next, so a sequence keeps its length at any
// rate. A repeated one always starts from the beginning.
class Sequence final : public Tween {
public:
    static Ptr<Sequence> Start(Object* target = nullptr) { return new Sequence(target); }

    Ptr<Sequence> Then(Ptr<Tween> tween);
    Ptr<Sequence> ThenWait(Seconds pause);
    Ptr<Sequence> ThenCall(Action action);

private:
    explicit Sequence(Object* target) : Tween(target, 0s) { }
    double AdvanceRound(double time) override;
    void StartRound() override;
    void Restart() override;
    void Show(float) override { }

    List<Own<Tween>> steps;
    size_t current = 0;
};

}
