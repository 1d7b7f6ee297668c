#pragma once
#include "engine/sound/AudioSource.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// Plays every sound of the lesson: the question's, the background's, those of buttons, effects and animations. Players
// are used again, and each has a code by which it is stopped or paused while it plays. A completion runs once, when the
// sound is over, stopped with it, or missing: the latter a frame later.
class SoundManager : public BaseUI {
    HAS_FIELDS
public:
    static SoundManager& Instance(); // made on first use, and there to stay
    void Init() { UISoundCanPlay = true; } // before that nothing plays

    // Names may have a folder and an ending. pauseOther: all other sounds wait until this one is over.
    void PlayQuestionSound(const std::string& soundName, bool isLoop, Action complete, bool pauseOther = false);
    void PlayQuestionSound(const std::string& soundName, bool pauseOther = false)
    {
        PlayQuestionSound(soundName, false, {}, pauseOther);
    }
    void PlayBgSound(const std::string& soundName, bool isLoop = true, Action complete = {}, bool pauseOther = false);
    Task<> PlayUISound(std::string soundName, bool isLoop = false, Action complete = {}, bool pauseOther = false);
    void PlayUiSound(const std::string& soundName, bool pauseOther = false)
    {
        PlayUISound(soundName, false, {}, pauseOther);
    }
    // Stops what plays under this name before.
    Task<> PlayUISoundAlone(std::string soundName, bool isLoop = false, Action complete = {}, bool pauseOther = false);
    // Under the caller's code; what played under it before is over.
    void PlayAnimationSound(const std::string& soundName, const std::string& code, bool isLoop, Action complete = {},
        bool pauseOther = false);
    void PlaySound(Ptr<AudioClip> clip, bool isLoop, Action complete = {});

    void StopQuestionSound(bool triggerAction = true);
    void StopBgSound() { RecycleAudioSource(_BgAudioName, true); }
    void StopSoundByCode(const std::string& code) { RecycleAudioSource(code, true); }
    void StopSound(const std::string& audioName) { StopSoundByCode(GetAudioCodeByAudioName(audioName)); }
    void StopAllUsedSound();
    void RecycleAudioSource(const std::string& code, bool triggerAction);
    void PauseQuestionSound(const std::string& code);
    void UnPauseQuestionSound(const std::string& code);
    void SetBgSoundVolume(float value);

    struct SoundInfo {
        std::string code;
        Ptr<AudioSource> Audio;
        Action CompleteCallback;
        bool pausesOthers = false;

        std::string AudioClipName() const { return Audio && Audio->clip ? Audio->clip->name : ""; }
    };
    const SoundInfo* CurSoundInfo() const { return Find(_curSoundCode); } // started last; none once any has ended

    bool HasUseAudio() const { return !_usedPool.empty(); }
    const std::string& GetQuestionSoundCode() const { return _questionAudioName; }
    Ptr<AudioSource> GetQuestionSoundAudioResource(const std::string& code) const; // none when nothing plays under it
    // Of the first that plays this clip; empty when none does.
    std::string GetAudioCodeByAudioName(const std::string& audioName) const;
    Ptr<AudioSource> GetAudioSourceByClip(Ptr<AudioClip> clip) const;
    double GetCourseSoundLength(const std::string& soundName); // in seconds, 0 when it is missing
    bool HasCourseSound(const std::string& soundName);

    // Clips are kept by name until the resource manager releases them.
    void RemoveFromPool(const std::string& name);
    void ClearAudioClips() { _audioClips.Clear(); }
    void ClearPool(); // no completion runs
    void UnloadAsset();
    void UnlaodBundle();

    void EveryFrame() override;

private:
    enum class Folder { Course, Common }; // where a name is looked for first

    Ptr<AudioClip> Load(const std::string& soundName, Folder first);
    Ptr<AudioClip> LoadFrom(const std::string& folder, const std::string& name);
    std::string Play(const std::string& soundName, Folder first, bool isLoop, Action complete, bool pauseOther);
    std::string Start(Ptr<AudioClip> clip, bool isLoop, Action complete, bool pausesOthers = false);
    SoundInfo* Find(const std::string& code);
    const SoundInfo* Find(const std::string& code) const { return const_cast<SoundManager*>(this)->Find(code); }

    bool UISoundCanPlay = false;
    std::string _questionAudioName, _BgAudioName; // codes of the last ones
    std::vector<Ptr<AudioSource>> _unUsedPool;
    List<SoundInfo> _usedPool;
    Map<std::string, Ptr<AudioClip>> _audioClips; // by name in lower case
    std::string _curSoundCode;
    int lastCode = 0;
};

}
