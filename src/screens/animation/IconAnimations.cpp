#include "screens/animation/IconAnimations.h"

#include "engine/core/Clock.h"
#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(IconAnimation, Component, ImageAni, Frames, IgnoreTimeScale)
FIELDS(IconPlayAnimation, Component, Left, Middle, Right, Duration, ScaleMax, ScaleMin)
FIELDS(IconRecordAnimation, Component, TransformFront, TransformBehind)

void IconAnimation::WhenEnabled()
{
    _currentFrameIndex = 0;
    _lastTime = 0;
}

void IconAnimation::EveryFrame()
{
    const double now = IgnoreTimeScale ? Clock::RealTime() : Clock::Time();
    if (Frames.empty() || now - _lastTime <= FrameRate)
        return;
    _currentFrameIndex = (_currentFrameIndex + 1) % Frames.size();
    _lastTime = now;
    if (ImageAni)
        ImageAni->SetSprite(Frames[_currentFrameIndex]);
}

static void StopMoving(std::initializer_list<Ptr<Node>> nodes)
{
    for (const Ptr<Node>& node : nodes) {
        if (node)
            Tween::KillAll(*node);
    }
}

void IconPlayAnimation::WhenEnabled()
{
    for (const Ptr<Node>& bar : { Left, Middle, Right }) {
        if (!bar)
            continue;
        const bool falls = bar == Middle;
        bar->SetScale({ 1, falls ? ScaleMax : ScaleMin, 1 });
        ScaleTo(bar, { 1, falls ? ScaleMin : ScaleMax, 1 }, Seconds(Duration))->Repeat(-1, true);
    }
}

void IconPlayAnimation::WhenDisabled() { StopMoving({ Left, Middle, Right }); }

static void Pulse(Ptr<Node> ring)
{
    if (ring)
        ScaleTo(ring, 2, 2s)->Repeat(-1);
}

void IconRecordAnimation::WhenEnabled()
{
    for (const Ptr<Node>& ring : { TransformFront, TransformBehind }) {
        if (ring)
            ring->SetScale(1);
    }
    Pulse(TransformBehind);
    second = KiteTimer::RegisterOnceTime(1, On(this, [this] { Pulse(TransformFront); }));
}

void IconRecordAnimation::WhenDisabled()
{
    QuillDebug::Log("关闭循环动画");
    second->Cancel();
    StopMoving({ TransformFront, TransformBehind });
}

}
