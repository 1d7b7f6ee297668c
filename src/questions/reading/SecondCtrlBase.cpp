#include "questions/reading/SecondCtrlBase.h"

#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(SecondCtrlBase, BaseUI)

void SecondCtrlBase::Init(Shared<DataSimple> data)
{
    IsCanCtrl = false;
    SimpleData = std::move(data);
}

void SecondCtrlBase::StopSoundPlay() { SoundManager::Instance().StopQuestionSound(); }

Task<> SecondCtrlBase::PlayAudio(std::string source)
{
    StopSoundPlay();
    const auto isOver = std::make_shared<bool>(false);
    SoundManager::Instance().PlayQuestionSound(source, false, On(this, [isOver] { *isOver = true; }));
    co_await Until([isOver] { return *isOver; });
}

Task<> SecondCtrlBase::PlayPrompt(std::string name)
{
    const Task<> sound = SoundManager::Instance().PlayUISound(std::move(name));
    co_await Until([&sound] { return sound.IsDone(); });
}

}
