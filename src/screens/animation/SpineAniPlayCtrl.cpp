/*
 * A play ends the timer and the looping sound of the one before, starts its animation and sound,
 * and waits for flags that the timer, the sound or the figure raises. PlayOneAni also renews the
 * cancel source, which ends older waits, and the lists are built on it. PlayAndAddOneAni leaves
 * the source alone and puts its record in line if something still plays. OnComplete hears of each
 * end, tells the callback and starts the next record in that line.
 */
#include "screens/animation/SpineAniPlayCtrl.h"

#include "launch/QuillDebug.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(SpineAniPlayCtrl, Component)

// ---- What the plays share

Ptr<Figure> SpineAniPlayCtrl::SkeletonAni()
{
    if (!_SkeletonAni)
        _SkeletonAni = Get<Figure>();
    return _SkeletonAni;
}

void SpineAniPlayCtrl::AddLisner()
{
    if (const Ptr<Figure> figure = SkeletonAni()) {
        // Removed first, so that one listener remains however many plays come through here; with
        // two, a single end would start two waiting records.
        figure->completed.Remove(Bind(this, &SpineAniPlayCtrl::OnComplete));
        figure->completed.Add(Bind(this, &SpineAniPlayCtrl::OnComplete));
    }
}

bool SpineAniPlayCtrl::Find(const std::string& aniName)
{
    if (const Ptr<Figure> figure = SkeletonAni(); figure && figure->Has(aniName))
        return true;
    // What isn't there never completes, so the flag has to be raised here, or later records would
    // wait in line for nothing.
    aniPlayOver = true;
    QuillDebug::Log("找不到这个动画");
    return false;
}

void SpineAniPlayCtrl::StopTimer()
{
    if (_KiteTimer)
        _KiteTimer->Cancel();
}

SpineAniPlayCtrl::Flag SpineAniPlayCtrl::StartTimer(float time)
{
    // Each timer has a flag of its own, so an old one can't end the wait of a newer play. It is
    // shared because timer and waiting play may end in either order.
    const Flag timeIsUp = std::make_shared<bool>(false);
    _KiteTimer = KiteTimer::RegisterOnceTime(time, On(this, [timeIsUp] { *timeIsUp = true; }));
    return timeIsUp;
}

void SpineAniPlayCtrl::PlaySound(const std::string& aniName, const std::string& aniAudio, bool isLoop, Action complete)
{
    sounds = &SoundManager::Instance();
    sounds->PlayAnimationSound(aniAudio, SoundKey(aniName), isLoop, std::move(complete));
}

// Has to run before the next animation starts: the sound's key is made from the name of the
// current entry, which would then be the new one.
void SpineAniPlayCtrl::StopLoopingSound()
{
    const Shared<FigureEntry> entry = _SkeletonAni ? _SkeletonAni->Current() : nullptr;
    if (entry && entry->loops)
        StopSound();
}

void SpineAniPlayCtrl::StopSound()
{
    const Shared<FigureEntry> entry = _SkeletonAni ? _SkeletonAni->Current() : nullptr;
    if (entry && sounds)
        sounds->RecycleAudioSource(SoundKey(entry->name), true);
}

// ---- The plays

Task<> SpineAniPlayCtrl::PlayOneAni(std::string aniName, bool isLoop, std::string aniAudio)
{
    CheckTaskIsWait();
    AddLisner();
    // Kept as a copy, since Ct() gives the token of a later play once that has renewed the source.
    const CancelToken ct = Ct();
    if (_KiteTimer && !_KiteTimer->IsDone()) {
        StopTimer();
        // A play that meets a running timer begins a frame later, and until then another play can
        // still cancel it.
        co_await EndOfFrame(ct);
    }
    StopLoopingSound();
    if (!Find(aniName))
        co_return;
    aniPlayOver = false;
    _SkeletonAni->Play(aniName, isLoop);
    PlaySound(aniName, aniAudio, isLoop);

    const float time = GetAniTime(aniName);
    // Without a duration, or with a figure whose speed is 0, no timer is started and the play
    // counts as over at once.
    if (time <= 0) {
        aniPlayOver = true;
        co_return;
    }
    const Flag timeIsUp = StartTimer(time);
    // Both have to come, the time and the completed event. A loop waits for neither, though its
    // timer runs for one round.
    if (!isLoop)
        co_await Until([this, timeIsUp] { return *timeIsUp && aniPlayOver; }, ct);
}

Task<> SpineAniPlayCtrl::PlayOneAni(std::string aniName, int times, std::string aniAudio)
{
    CheckTaskIsWait();
    AddLisner();
    const CancelToken ct = Ct();
    StopTimer();
    StopLoopingSound();
    // Raised from the start if there is no sound to wait for, and not lowered between the rounds.
    const Flag soundIsOver = std::make_shared<bool>(aniAudio.empty());
    // A count of 0 plays nothing. The name is looked up before each round, so a missing animation
    // ends the loop.
    for (NowPlayTimes = 0; NowPlayTimes < times && Find(aniName); ++NowPlayTimes) {
        const Shared<FigureEntry> run = _SkeletonAni->Play(aniName, false);
        PlaySound(aniName, aniAudio, false, On(this, [soundIsOver] { *soundIsOver = true; }));
        // The entry's own mark is used, because aniPlayOver is raised by the end of any animation
        // of the figure.
        co_await Until([run, soundIsOver] { return run->over && *soundIsOver; }, ct);
        QuillDebug::Log("事件触发");
    }
}

Task<> SpineAniPlayCtrl::PlayOneAni(Shared<SpineAniData> aniData)
{
    if (!aniData)
        co_return;
    NowPlayAniData = aniData;
    // The type of the second argument picks the overload: true loops, while a LoopTime of 3 plays
    // three times.
    if (aniData->LoopTime == -1)
        co_await PlayOneAni(aniData->AniName, true, aniData->AniAudioName);
    else
        co_await PlayOneAni(aniData->AniName, aniData->LoopTime, aniData->AniAudioName);
}

Task<> SpineAniPlayCtrl::PlayAniList(List<std::string> names)
{
    if (SkeletonAni()) {
        for (const std::string& name : names)
            co_await PlayOneAni(name, false);
    }
    QuillDebug::Log("PlayOver");
}

Task<> SpineAniPlayCtrl::PlayAniList(SpineAniList records)
{
    if (!SkeletonAni())
        co_return;
    for (const Shared<SpineAniData>& record : records) {
        NowPlayAniData = record;
        if (record->LoopTime != -1) {
            co_await PlayOneAni(record->AniName, record->LoopTime);
            continue;
        }
        PlayOneAni(record->AniName, true);
        // Compares places in the list, not contents, so a record that occurs twice is the last one
        // only at the end. A loop there has no successor and goes on.
        if (&record != &records.back())
            co_await Delay(200ms, Ct());
    }
}

Task<> SpineAniPlayCtrl::PlayAndAddOneAni(Shared<SpineAniData> dataAni, Completion callback)
{
    AddLisner();
    StopTimer();
    StopLoopingSound();
    if (!Find(dataAni->AniName))
        co_return;
    // The task is over at once for a record that has to wait; OnComplete takes it up later.
    if (!aniPlayOver) {
        WaitPlayAniList.push_back(dataAni);
        co_return;
    }
    aniPlayOver = false;
    AniPlayEnd = std::move(callback);
    _SkeletonAni->Queue(dataAni->AniName, false);
    PlaySound(dataAni->AniName, dataAni->AniAudioName, false);
    const Flag timeIsUp = StartTimer(GetAniTime(dataAni->AniName));
    co_await Until([timeIsUp] { return *timeIsUp; }, Ct());
}

void SpineAniPlayCtrl::OnComplete(Shared<FigureEntry> entry)
{
    // Raised before the next start, or PlayAndAddOneAni would put the record back in line.
    aniPlayOver = true;
    PlayOverName = entry->name;
    AniPlayEnd(entry);
    // The callback may have destroyed the player, and then nothing more may start.
    if (WaitPlayAniList.empty() || IsDestroyed())
        return;
    const Shared<SpineAniData> next = WaitPlayAniList.front();
    WaitPlayAniList.erase(WaitPlayAniList.begin());
    PlayAndAddOneAni(next, AniPlayEnd);
}

void SpineAniPlayCtrl::WhenDestroyed()
{
    Cts.Cancel();
    StopLoopingSound(); // nobody could do it later
}

// ---- How long they take

float SpineAniPlayCtrl::GetAniTime(const std::string& name)
{
    const Ptr<Figure> figure = SkeletonAni();
    // An animation of 3 s at speed 1.5 takes 2 s.
    return figure && figure->timeScale > 0 ? float(figure->Duration(name) / figure->timeScale) : 0;
}

float SpineAniPlayCtrl::GetAniListTime(const SpineAniList& records)
{
    const Ptr<Figure> figure = SkeletonAni();
    double time = 0;
    // An endless loop counts as 2 s: 1.5 s played three times and then a loop make 6.5 s. Without
    // a figure the sum stays 0.
    for (const Shared<SpineAniData>& record : figure ? records : SpineAniList())
        time += record->LoopTime == -1 ? 2 : figure->Duration(record->AniName) * record->LoopTime;
    return float(time);
}

}
