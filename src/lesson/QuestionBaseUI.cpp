#include "lesson/QuestionBaseUI.h"

#include "data/DataSimple.h"
#include "foundation/events/QuillEventName.h"
#include "screens/SoundManager.h"
#include "screens/stack/EventParams.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(QuestionBaseUI, UISceneFst, IsSetTargetFrame)

void QuestionBaseUI::InitUI(Shared<QuillbayTemplate::DataBase> dataBase)
{
    InitUI();
    DataBase = std::move(dataBase);
}

// A question inside a video is over, and the video goes on.
void QuestionBaseUI::RegisterEventMessage()
{
    Listen(this, QuillEventName::QuestionDone, &QuestionBaseUI::MoveQuestion);
}

void QuestionBaseUI::MoveQuestion(EventParams data)
{
    UIHelp::Close(this);
    Send(QuillEventName::VideoNeedPlay, data);
}

Task<> QuestionBaseUI::MoveIn(Ptr<QuestionBaseUI>)
{
    Send(QuillEventName::UIMoveInBegin, std::make_shared<QuillUiMoveParams>(this));
    co_return;
}

Task<> QuestionBaseUI::MoveOut(Ptr<QuestionBaseUI>)
{
    Send(QuillEventName::UIMoveOutBegin, std::make_shared<QuillUiMoveParams>(this));
    co_return;
}

// ---- Sounds

Task<> QuestionBaseUI::PlayAudio(std::string source)
{
    if (source.empty())
        co_return;
    SoundManager& sounds = SoundManager::Instance();
    sounds.StopQuestionSound();
    sounds.PlayQuestionSound(source);
    co_await Until(
        [&sounds, code = sounds.GetQuestionSoundCode()] { return !sounds.GetQuestionSoundAudioResource(code); });
}

Task<> QuestionBaseUI::PlayUISound(std::string source)
{
    const Task<> sound = SoundManager::Instance().PlayUISound(std::move(source));
    co_await Until([&sound] { return sound.IsDone(); });
}

void QuestionBaseUI::StopSoundPlay() { SoundManager::Instance().StopQuestionSound(); }

Task<> QuestionBaseUI::PlayEndAudio()
{
    if (const Shared<DataSimple> question = DataBase ? DataBase->GetSimpleData(-1) : nullptr)
        co_await PlayAudio(SoundOrAnswer(question->EndAudioName, *question));
}

std::string QuestionBaseUI::SoundOrAnswer(const std::string& sound, const DataSimple& question)
{
    const Shared<OptionData> answer = question.GetAnswer();
    return sound.empty() && answer ? answer->AudioName : sound;
}

}
