#include "questions/fun/QFunSecondBaseUI.h"

#include "engine/core/Clock.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(QFunSecondBaseUI, QSimpleBaseUI)

Ptr<FunLogicBase> QFunSecondBaseUI::FunLogic() const { return WholeLogic.As<FunLogicBase>(); }
const FunEventData& QFunSecondBaseUI::EventData() const { return FunLogic()->CurrentData->FunEventData; }
Ptr<FunScene> QFunSecondBaseUI::Scene() const { return Get<FunScene>(); }

void QFunSecondBaseUI::PlayMusic()
{
    StopMusic();
    SoundManager::Instance().PlayBgSound(EventData().BgAudio);
    hasMusic = true;
}

void QFunSecondBaseUI::StopMusic()
{
    if (std::exchange(hasMusic, false))
        SoundManager::Instance().StopBgSound();
}

void QFunSecondBaseUI::Touched() { lastTouch = Clock::Time(); }
bool QFunSecondBaseUI::IsLeftAlone(Seconds time) const { return Clock::Time() - lastTouch > time.count(); }

Task<> QFunSecondBaseUI::PlayAudio(std::string source)
{
    const bool isHeard = !source.empty();
    Task<> sound = QSimpleBaseUI::PlayAudio(std::move(source));
    if (isHeard)
        KeepSoundCode();
    co_await sound;
}

std::string QFunSecondBaseUI::KeepSoundCode()
{
    sounds = &SoundManager::Instance();
    return soundCode = sounds->GetQuestionSoundCode();
}

void QFunSecondBaseUI::WhenDisabled()
{
    QSimpleBaseUI::WhenDisabled();
    StopMusic();
    if (sounds)
        sounds->RecycleAudioSource(soundCode, false);
}

}
