/*
 * Runs callbacks after a delay, at a steady beat, or as a countdown with ticks. The static
 * functions build a timer and queue it with the one KiteTimerManager, which takes queued timers in
 * at the start of a frame, steps them and drops those that are done. Each timer compares absolute
 * due times with its clock, so time spent in the background has to be added to them on return.
 */
#include "screens/KiteTimer.h"

#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

using namespace engine;

FIELDS(KiteTimerManager, Component)

KiteTimer::KiteTimer(float duration, bool isLoop, Action onComplete, bool isIgnoreTimeScale)
    : duration(duration), isLoop(isLoop), isIgnoreTimeScale(isIgnoreTimeScale), onComplete(std::move(onComplete)),
      finalCompareTime(Time_() + duration)
{
}

KiteTimer::KiteTimer(float duration, float intervalTime, Action onUpdate, Action onComplete, bool isIgnoreTimeScale)
    : KiteTimer(duration, false, std::move(onComplete), isIgnoreTimeScale)
{
    // The constructor delegated to leaves intervalTime at 0, which switches ticking off; only this
    // one turns it on.
    this->intervalTime = intervalTime;
    intervalHandler = std::move(onUpdate);
    intervalCompareTime = Time_() + intervalTime;
}

template<class... Args>
static KiteTimer::Timer Register(Args... args)
{
    KiteTimerManager& manager = KiteTimerManager::InitKiteTimerManager();
    auto timer = std::make_shared<KiteTimer>(std::move(args)...);
    manager.RegisterTimer(timer);
    return timer;
}

KiteTimer::Timer KiteTimer::RegisterOnceTime(float duration, Action onComplete, bool isIgnoreTimeScale)
{
    return Register(duration, false, std::move(onComplete), isIgnoreTimeScale);
}

KiteTimer::Timer KiteTimer::RepeaterTime(float duration, Action onUpdate, bool isIgnoreTimeScale)
{
    return Register(duration, true, std::move(onUpdate), isIgnoreTimeScale);
}

KiteTimer::Timer KiteTimer::RegisterIntervalTimer(
    float duration, float intervalTime, Action onUpdate, Action onComplete, bool isIgnoreTimeScale)
{
    return Register(duration, intervalTime, std::move(onUpdate), std::move(onComplete), isIgnoreTimeScale);
}

// The constructor already calls this while setting finalCompareTime, so isIgnoreTimeScale must
// stay declared before that member.
double KiteTimer::Time_() const { return isIgnoreTimeScale ? Clock::RealTime() : Clock::Time(); }

void KiteTimer::SetOffset(double offset)
{
    // Real time cannot be shifted by a pause of game time, so these timers keep their due moment
    // and may fire right after the return.
    if (isIgnoreTimeScale)
        return;
    finalCompareTime += offset;
    intervalCompareTime += offset;
}

void KiteTimer::Update()
{
    if (isDone)
        return;
    constexpr double rounding = 1e-6; // ten frames of 0.1 s are a second
    const double now = Time_() + rounding;
    if (now >= finalCompareTime) {
        // Set before the callback, so a one-time timer is over even if the callback throws, and a
        // repeating one can be cancelled from within it.
        isDone = !isLoop;
        // Counted from the due time, not from now: a 1 s beat that fires at 1.02 is next due at 2,
        // so lateness does not add up.
        finalCompareTime += duration;
        onComplete();
    } else if (intervalTime > 0 && now >= intervalCompareTime) {
        intervalCompareTime += intervalTime;
        intervalHandler();
    }
}

Ptr<KiteTimerManager> KiteTimerManager::_instance;

KiteTimerManager& KiteTimerManager::InitKiteTimerManager()
{
    if (!_instance)
        _instance = Scenes::Find<KiteTimerManager>();
    if (!_instance)
        _instance = Scenes::Create("TimerManager")->Add<KiteTimerManager>();
    return *_instance;
}

void KiteTimerManager::WhenEnabled()
{
    InBackGround = false;
    Listen(this, KiteEventName::EventInBack, &KiteTimerManager::InBack);
    Listen(this, KiteEventName::EventInMain, &KiteTimerManager::InMain);
}

void KiteTimerManager::EveryFrame()
{
    if (InBackGround)
        return;
    _timers.insert(_timers.end(), _timersToAdd.begin(), _timersToAdd.end());
    _timersToAdd.clear();
    // Callbacks may call CancelAllTime, which empties _timers, so the walk needs its own copy.
    // Timers that callbacks register wait in _timersToAdd until the next frame.
    const std::vector<KiteTimer::Timer> now = _timers;
    for (const KiteTimer::Timer& timer : now) {
        try {
            timer->Update();
        } catch (...) { // the later timers must not starve
            LogFailure("timer");
        }
    }
    std::erase_if(_timers, [](const KiteTimer::Timer& timer) { return timer->IsDone(); });
}

void KiteTimerManager::CancelAllTime()
{
    QuillDebug::Log("KiteTimerManager 清理计时器！");
    _timersToAdd.clear();
    // EveryFrame may be walking its copy right now; marking each timer as done makes Update pass
    // over it there.
    for (const KiteTimer::Timer& timer : std::exchange(_timers, {}))
        timer->Cancel();
}

void KiteTimerManager::SetOffsetTime(double offsetTime)
{
    for (const KiteTimer::Timer& timer : _timers)
        timer->SetOffset(offsetTime);
}

void KiteTimerManager::InBack()
{
    InBackGround = true;
    InBackTime = Clock::Time();
}

void KiteTimerManager::InMain()
{
    if (!std::exchange(InBackGround, false)) // made in the background: its timers know only the time since then
        return;
    // Left at 100 and back at 130, the offset is 30: a timer due at 105 moves to 135 and still has
    // its 5 s to go.
    const double offset = Clock::Time() - InBackTime;
    QuillDebug::Log("设置差值" + ToText(offset));
    SetOffsetTime(offset);
}

}
