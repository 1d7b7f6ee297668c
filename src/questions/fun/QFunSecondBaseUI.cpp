#include "questions/fun/QFunSecondBaseUI.h"

#include "engine/core/Clock.h"
#include "engine/ui/Pointer.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/reading/ReadFollowBase.h"
#include "screens/SoundManager.h"
#include "screens/animation/SpineAniPlayCtrl.h"

namespace QuillbayTemplate {

FIELDS(QFunSecondBaseUI, QSimpleBaseUI)

Task<> SeeOut(Task<> show, CancelToken ct)
{
    constexpr double patience = 30;
    const double end = Clock::Time() + patience;
    co_await Until([&] { return show.IsDone() || Clock::Time() > end; }, ct);
}

template<class Screen>
Ptr<FunLogicBase> FunPage<Screen>::FunLogic() const
{
    return this->WholeLogic.template As<FunLogicBase>();
}
template<class Screen>
const FunEventData& FunPage<Screen>::EventData() const
{
    return FunLogic()->CurrentData->FunEventData;
}
template<class Screen>
Ptr<FunScene> FunPage<Screen>::Scene() const
{
    return this->template Get<FunScene>();
}

template<class Screen>
bool FunPage<Screen>::IsFirst() const
{
    return FunLogic()->GetQuestionType() == QuillbayConstant::FunNowType::Start;
}

template<class Screen>
void FunPage<Screen>::PlayMusic()
{
    music.Play(EventData().BgAudio);
}

template<class Screen>
Task<> FunPage<Screen>::PlayAudio(std::string source)
{
    const bool isHeard = !source.empty();
    Task<> sound = Screen::PlayAudio(std::move(source));
    if (isHeard)
        KeepSoundCode();
    co_await sound;
}

template<class Screen>
Task<> FunPage<Screen>::PlayUISound(std::string source)
{
    sounds = &SoundManager::Instance();
    uiSounds.insert(source);
    return Screen::PlayUISound(std::move(source));
}

template<class Screen>
std::string FunPage<Screen>::KeepSoundCode()
{
    sounds = &SoundManager::Instance();
    return soundCode = sounds->GetQuestionSoundCode();
}

template<class Screen>
Task<> FunPage<Screen>::Tell(Task<> words)
{
    while (!words.IsDone()) {
        co_await Screen::Until([&words] { return words.IsDone() || Pointer::WentDown(); });
        if (!words.IsDone()) {
            Screen::StopSoundPlay();
            StopUISounds();
        }
    }
    co_await std::move(words);
}

template<class Screen>
void FunPage<Screen>::StopUISounds()
{
    for (const std::string& name : std::exchange(uiSounds, {}))
        sounds->StopSound(name);
}

template<class Screen>
void FunPage<Screen>::WhenDisabled()
{
    Screen::WhenDisabled();
    StopMusic();
    for (const Ptr<SpineAniPlayCtrl>& figure : this->GetNode().template AllBelow<SpineAniPlayCtrl>())
        figure->StopSound();
    if (!sounds)
        return;
    sounds->RecycleAudioSource(soundCode, false);
    StopUISounds();
}

template class FunPage<QSimpleBaseUI>;
template class FunPage<ReadFollowBase>;

}
