#pragma once
#include "data/TemplateResources.h"
#include "engine/motion/Figure.h"
#include "screens/KiteTimer.h"

namespace QuillbayTemplate {

class SoundManager;

// Plays the animations of the figure on its node, one at a time, each with a sound. Whoever awaits a play goes on when
// it is over; the next play ends the waits of those before it as cancelled, and so does the end of the player. What the
// figure lacks is one log line, and counts as played.
class SpineAniPlayCtrl : public Component {
    HAS_FIELDS
public:
    using Completion = Callback<void(Shared<FigureEntry>)>;

    Ptr<Figure> SkeletonAni();
    const CancelToken& Ct() const { return Cts.Token(); }
    void CheckTaskIsWait() { Cts.Renew(); } // ends the waits of all plays so far

    // A loop counts as over as soon as it runs.
    Task<> PlayOneAni(std::string aniName, bool isLoop, std::string aniAudio = {});
    // Only the first time waits for the sound, too.
    Task<> PlayOneAni(std::string aniName, int times, std::string aniAudio = {});
    Task<> PlayOneAni(std::string aniName, const char* aniAudio) = delete; // it would be a loop
    Task<> PlayOneAni(Shared<SpineAniData> aniData);

    // One after the other, without sounds. A loop gives way to the next after a moment.
    Task<> PlayAniList(List<std::string> names);
    Task<> PlayAniList(SpineAniList records);

    // Behind what plays now, or behind those that wait for that already. From now on the callback hears of the end of
    // every animation; one that has to wait leaves that to the callback before it.
    Task<> PlayAndAddOneAni(Shared<SpineAniData> dataAni, Completion callback = {});

    float GetAniTime(const std::string& name); // in seconds, at the figure's present speed
    float GetAniListTime(const SpineAniList& records); // at its usual one

    std::string PlayOverName; // the animation that ended last
    Shared<SpineAniData> NowPlayAniData; // the record that began to play last
    int NowPlayTimes = 0; // how often an animation that plays several times has ended so far

    void StopSound(); // of what plays now
    void WhenDestroyed() override;

private:
    using Flag = Shared<bool>;

    bool Find(const std::string& aniName);
    void AddLisner();
    void OnComplete(Shared<FigureEntry> entry);
    void StopTimer();
    Flag StartTimer(float time); // rises when the time is up, never when the timer is stopped
    void PlaySound(const std::string& aniName, const std::string& aniAudio, bool isLoop, Action complete = {});
    void StopLoopingSound();
    std::string SoundKey(const std::string& aniName) const { return ToText(Number()) + aniName; }

    Ptr<Figure> _SkeletonAni;
    KiteTimer::Timer _KiteTimer;
    CancelSource Cts;
    Ptr<SoundManager> sounds; // once it has played one
    bool aniPlayOver = true;
    SpineAniList WaitPlayAniList;
    Completion AniPlayEnd;
};

}
