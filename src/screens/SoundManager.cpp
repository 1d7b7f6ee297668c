/*
 * Plays sounds by name or clip on a pool of audio sources under one node that outlives scene
 * changes. Play finds the clip through Load, and Start puts it on a free source and enters it in
 * _usedPool under a code, by which the other methods find it again. EveryFrame notices the sounds
 * that have ended and passes them to RecycleAudioSource, which frees the source, resumes paused
 * sounds where needed and reports completion.
 */
#include "screens/SoundManager.h"

#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(SoundManager, BaseUI)

SoundManager& SoundManager::Instance()
{
    static Ptr<SoundManager> _instance;
    if (!_instance) {
        const Ptr<Node> node = Scenes::Create("SoundManager");
        Scenes::Survive(*node);
        _instance = node->Add<SoundManager>();
        node->Add<AudioListener>();
    }
    return *_instance;
}

// ---- Clips

static std::string PlainName(const std::string& soundName)
{
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole name stays.
    // "Audio/Course/ding.mp3" becomes "ding".
    const std::string name = soundName.substr(soundName.rfind('/') + 1);
    return name.substr(0, name.rfind('.'));
}

Ptr<AudioClip> SoundManager::LoadFrom(const std::string& folder, const std::string& name)
{
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    // An empty folder stands for the running activity's own sounds.
    const Ptr<AudioClip> clip = !resources ? nullptr
        : folder.empty()                   ? resources->LoadFunAudioClip(this, name)
                                           : resources->LoadAudioClip(this, folder + name);
    // The key has neither folder nor case, so sounds of the same name in Course and Common share
    // one entry and the one loaded last holds it.
    if (clip)
        _audioClips[Lower(name)] = clip;
    else
        QuillDebug::LogWarning(folder + name + " is not loaded");
    return clip;
}

// Nobody waits for one that another thread still decodes.
static bool CanBeHeard(const Ptr<AudioClip>& clip) { return clip && (!clip->IsReady() || clip->Length() > 0); }

Ptr<AudioClip> SoundManager::Load(const std::string& soundName, Folder first)
{
    const std::string name = PlainName(soundName);
    // A cached clip that has finished decoding with no length is not accepted; it is loaded anew.
    if (const Ptr<AudioClip>* known = _audioClips.Find(Lower(name)); known && CanBeHeard(*known))
        return *known;
    const char* const course[] = { "Course/", "Common/", "" };
    const char* const common[] = { "Common/", "Course/", "" };
    for (const char* folder : first == Folder::Course ? course : common) {
        if (const Ptr<AudioClip> clip = LoadFrom(folder, name))
            return clip;
    }
    Log::Error("there is no sound " + name);
    return nullptr;
}

double SoundManager::GetCourseSoundLength(const std::string& soundName)
{
    const Ptr<AudioClip> clip = Load(soundName, Folder::Course);
    return clip ? clip->Length() : 0;
}

bool SoundManager::HasCourseSound(const std::string& soundName)
{
    // Load may return a clip without length, so being found is not enough.
    return !soundName.empty() && CanBeHeard(Load(soundName, Folder::Course));
}

// The key must be formed as in LoadFrom: the plain name in lower case, without folder or
// extension.
void SoundManager::RemoveFromPool(const std::string& name) { _audioClips.Remove(Lower(name)); }

// ---- Playing

std::string SoundManager::Start(Ptr<AudioClip> clip, bool isLoop, Action complete, bool pausesOthers)
{
    Ptr<AudioSource> source;
    // Sources in the free list may have been destroyed meanwhile; those are dropped until a live
    // one turns up.
    while (!source && !_unUsedPool.empty()) {
        source = _unUsedPool.front();
        _unUsedPool.erase(_unUsedPool.begin());
    }
    QuillDebug::Log(source ? "AllocAudioSource----------" : "AllocAudioSource----------1111");
    if (!source)
        source = GetNode().Add<AudioSource>();
    // A reused source still has the settings of its last sound, so each of them is set again, the
    // volume to 1.
    source->clip = clip;
    source->loop = isLoop;
    source->volume = 1;
    source->output = nullptr;
    // A new code each time, so that a remembered one never stops a stranger's sound.
    _curSoundCode = ToText(++lastCode);
    if (clip) {
        QuillDebug::Log("Play sound" + clip->name);
        source->Play();
        QuillDebug::Log(
            Format("audio: volume={0}, clip:{1}, AudioSourceCode: {2}", source->volume, clip->name, _curSoundCode));
    }
    // A null clip is entered as well. Its source does not play, so the next EveryFrame ends it and
    // the caller still gets the completion.
    _usedPool.push_back({ _curSoundCode, source, std::move(complete), pausesOthers });
    return _curSoundCode;
}

std::string SoundManager::Play(
    const std::string& soundName, Folder first, bool isLoop, Action complete, bool pauseOther)
{
    // This stops every sound started by name, not only those of the interface. No code is given
    // and complete is not called.
    if (!UISoundCanPlay)
        return {};
    if (soundName.empty()) {
        // Nothing to play counts as finished at once, so a caller that goes on in complete is not
        // held up.
        complete();
        return {};
    }
    // Done before Start, or the new sound would be paused with the rest.
    for (const SoundInfo& info : _usedPool) {
        if (pauseOther)
            PauseQuestionSound(info.code);
    }
    return Start(Load(soundName, first), isLoop, std::move(complete), pauseOther);
}

void SoundManager::PlayQuestionSound(const std::string& soundName, bool isLoop, Action complete, bool pauseOther)
{
    const std::string code = Play(soundName, Folder::Course, isLoop, std::move(complete), pauseOther);
    // An empty code means that nothing started; the code of the earlier question sound is then
    // kept.
    if (!code.empty())
        _questionAudioName = code;
}

void SoundManager::PlayBgSound(const std::string& soundName, bool isLoop, Action complete, bool pauseOther)
{
    // Only one background code is remembered, so the old sound has to end before its code is
    // overwritten. An empty name leaves the present music playing.
    if (!soundName.empty())
        StopBgSound(); // nobody could do it later
    const std::string code = Play(soundName, Folder::Course, isLoop, std::move(complete), pauseOther);
    if (!code.empty())
        _BgAudioName = code;
}

// The name comes by value because a coroutine may outlive the caller's string.
Task<> SoundManager::PlayUISound(std::string soundName, bool isLoop, Action complete, bool pauseOther)
{
    const std::string code = Play(soundName, Folder::Common, isLoop, std::move(complete), pauseOther);
    // Waits until the entry has left _usedPool, by its natural end or by a stop. A looping sound
    // keeps the task waiting until it is stopped.
    if (!code.empty())
        co_await engine::Until([this, code] { return !Find(code); });
}

Task<> SoundManager::PlayUISoundAlone(std::string soundName, bool isLoop, Action complete, bool pauseOther)
{
    // A copy, since stopping sounds may change _usedPool during the walk.
    const List<SoundInfo> now = soundName.empty() ? List<SoundInfo>() : _usedPool; // every name has an empty one in it
    for (const SoundInfo& info : now) {
        // Part of a name is enough: "ding" also stops "ding_long".
        if (Contains(info.AudioClipName(), soundName))
            StopSoundByCode(info.code);
    }
    // This method is no coroutine itself, so the matching sounds are stopped at the call and not
    // when the task is awaited.
    return PlayUISound(std::move(soundName), isLoop, std::move(complete), pauseOther);
}

void SoundManager::PlayAnimationSound(
    const std::string& soundName, const std::string& code, bool isLoop, Action complete, bool pauseOther)
{
    // The caller picks the code, and it may stand for one sound only. The former one ends first,
    // with its completion, before the new entry takes over the code.
    RecycleAudioSource(code, true);
    if (SoundInfo* info = Find(Play(soundName, Folder::Common, isLoop, std::move(complete), pauseOther)))
        info->code = _curSoundCode = code;
}

void SoundManager::PlaySound(Ptr<AudioClip> clip, bool isLoop, Action complete)
{
    // Goes straight to Start, past the name lookup and the UISoundCanPlay switch.
    Start(clip, isLoop, std::move(complete));
}

// ---- Ending and pausing

SoundManager::SoundInfo* SoundManager::Find(const std::string& code)
{
    // The result points into _usedPool and is void once a sound is added or removed there.
    for (SoundInfo& info : _usedPool) {
        if (info.code == code)
            return &info;
    }
    return nullptr;
}

void SoundManager::RecycleAudioSource(const std::string& code, bool triggerAction)
{
    const SoundInfo* found = Find(code);
    if (!found)
        return;
    QuillDebug::Log("Reset=======");
    QuillDebug::Log("IsPaused=======False");
    // Copied because the erase below invalidates found, while the callback and the source are
    // still needed.
    const SoundInfo info = *found;
    _curSoundCode.clear();
    // The entry goes before the callback runs. A callback that stops the same code finds nothing,
    // so completion is reported once.
    _usedPool.erase(_usedPool.begin() + (found - _usedPool.data()));
    if (info.Audio) {
        info.Audio->Stop();
        info.Audio->clip = nullptr;
        _unUsedPool.push_back(info.Audio);
    }
    for (const SoundInfo& other : _usedPool) {
        // Once a sound that paused others ends, every paused sound resumes, whatever had paused
        // it.
        if (info.pausesOthers && other.Audio && other.Audio->IsPaused())
            UnPauseQuestionSound(other.code);
    }
    // Last of all, so the callback may start a new sound and already finds this source in the free
    // list.
    if (triggerAction)
        info.CompleteCallback();
}

void SoundManager::EveryFrame()
{
    // Codes are gathered first because recycling removes entries. If one callback ends another
    // sound of this list, its code is simply no longer found.
    std::vector<std::string> over;
    for (const SoundInfo& info : _usedPool) {
        // A paused sound does not play either but is not over, so it has to be told apart.
        if (!info.Audio || (!info.Audio->IsPlaying() && !info.Audio->IsPaused()))
            over.push_back(info.code);
    }
    for (const std::string& code : over) {
        try {
            RecycleAudioSource(code, true);
        } catch (...) { // one listener's trouble must not keep the others waiting
            LogFailure("sound completion");
        }
    }
}

// The remembered code is not cleared; a second call finds no entry for it and does nothing.
void SoundManager::StopQuestionSound(bool triggerAction) { RecycleAudioSource(_questionAudioName, triggerAction); }

void SoundManager::StopAllUsedSound()
{
    const List<SoundInfo> now = _usedPool;
    for (const SoundInfo& info : now)
        StopSoundByCode(info.code);
}

void SoundManager::PauseQuestionSound(const std::string& code)
{
    const SoundInfo* info = Find(code);
    if (!info)
        return;
    QuillDebug::Log("Pause======" + code);
    QuillDebug::Log("IsPaused=======True");
    info->Audio->Pause();
}

void SoundManager::UnPauseQuestionSound(const std::string& code)
{
    const SoundInfo* info = Find(code);
    if (!info)
        return;
    QuillDebug::Log("IsPaused=======False");
    info->Audio->Resume();
}

void SoundManager::SetBgSoundVolume(float value)
{
    // Reaches only the background sound that is on now. Start sets 1 again, so the volume must be
    // given anew after each PlayBgSound.
    if (const SoundInfo* info = Find(_BgAudioName))
        info->Audio->volume = value;
}

// ---- Questions

Ptr<AudioSource> SoundManager::GetQuestionSoundAudioResource(const std::string& code) const
{
    const SoundInfo* info = Find(code);
    return info ? info->Audio : nullptr;
}

std::string SoundManager::GetAudioCodeByAudioName(const std::string& audioName) const
{
    const std::string name = PlainName(audioName);
    // New sounds are added at the end, so of several with this name the one started first is
    // found. Case matters here, unlike in the clip cache.
    for (const SoundInfo& info : _usedPool) {
        if (!name.empty() && info.AudioClipName() == name)
            return info.code;
    }
    return {};
}

Ptr<AudioSource> SoundManager::GetAudioSourceByClip(Ptr<AudioClip> clip) const
{
    for (const SoundInfo& info : _usedPool) {
        if (info.Audio && info.Audio->clip == clip)
            return info.Audio;
    }
    return nullptr;
}

// ---- Unloading

void SoundManager::ClearPool()
{
    // Completions are not called here. Tasks waiting in PlayUISound still end, since their codes
    // are gone from the emptied list.
    for (const SoundInfo& info : std::exchange(_usedPool, {})) {
        if (info.Audio)
            info.Audio->Destroy();
    }
    for (const Ptr<AudioSource>& source : std::exchange(_unUsedPool, {})) {
        if (source)
            source->Destroy();
    }
    ClearAudioClips();
}

// LoadFrom passes this same object with its loads, which ties them to it for the release.
void SoundManager::UnlaodBundle() { KiteResManager::ReleaseAll(this); }

void SoundManager::UnloadAsset()
{
    // The sources go first, so that none still plays a clip when its resources are released.
    ClearPool();
    UnlaodBundle();
}

}
