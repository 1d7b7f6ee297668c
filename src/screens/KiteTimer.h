#pragma once
#include "foundation/events/KiteEventManager.h"

namespace QuillbayTemplate {

class KiteTimerManager;

// A delay, a repeating tick, or a countdown that ticks and then completes. Durations in seconds, on game time unless
// told otherwise. A timer that fell behind fires once a frame until it has caught up.
class KiteTimer {
public:
    using Timer = engine::Shared<KiteTimer>;

    static Timer RegisterOnceTime(float duration, engine::Action onComplete, bool isIgnoreTimeScale = false);
    static Timer RepeaterTime(float duration, engine::Action onUpdate, bool isIgnoreTimeScale = false);
    static Timer RegisterIntervalTimer(float duration, float intervalTime, engine::Action onUpdate,
        engine::Action onComplete, bool isIgnoreTimeScale = false);

    KiteTimer(float duration, bool isLoop, engine::Action onComplete, bool isIgnoreTimeScale);
    KiteTimer(
        float duration, float intervalTime, engine::Action onUpdate, engine::Action onComplete, bool isIgnoreTimeScale);

    bool IsDone() const { return isDone; }
    void Cancel() { isDone = true; }
    void SetOffset(double offset); // moves a timer on game time
    void Update();

private:
    double Time_() const;

    double duration, intervalTime = 0;
    bool isLoop = false, isDone = false, isIgnoreTimeScale;
    engine::Action onComplete, intervalHandler;
    double finalCompareTime, intervalCompareTime = 0;
};

// Steps all timers once a frame; while the app is in the background it stands still.
class KiteTimerManager : public engine::Component {
    HAS_FIELDS
public:
    static engine::Ptr<KiteTimerManager> Instance() { return _instance; }
    static KiteTimerManager& InitKiteTimerManager(); // found in the scene, or made

    void RegisterTimer(KiteTimer::Timer timer) { _timersToAdd.push_back(std::move(timer)); }
    void CancelAllTime();
    void SetOffsetTime(double offsetTime);

    void WhenCreated() override { _instance = this; }
    void WhenEnabled() override;
    void EveryFrame() override;

private:
    void InBack();
    void InMain();

    static engine::Ptr<KiteTimerManager> _instance;
    std::vector<KiteTimer::Timer> _timers, _timersToAdd;
    double InBackTime = 0;
    bool InBackGround = false;
};

}
