#include "lesson/QuestionBaseUI.h"

#include "data/DataSimple.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/ClipRect.h"
#include "engine/ui/Image.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"
#include "screens/stack/EventParams.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(QuestionBaseUI, UISceneFst, ImageBg, IsSetTargetFrame)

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

// ---- Coming and going

Task<> QuestionBaseUI::Slide(float from, float to)
{
    const float width = ImageBg ? ImageBg->GetNode().Width() : Screen::CanvasSize().x;
    GetNode().SetLocalPosition({ from * width, 0 });
    if (ImageBg)
        GetNode().GetOrAdd<ClipRect>(); // who will walk in stands beside it, and is not seen on the other one
    co_await MoveTo(&GetNode(), { to * width, 0 }, Seconds(UIConstants::MoveTime))->End(Ct());
}

Task<> QuestionBaseUI::MoveIn(Ptr<QuestionBaseUI> current)
{
    Send(QuillEventName::UIMoveInBegin, std::make_shared<QuillUiMoveParams>(this));
    if (current == this)
        co_return;
    co_await Slide(1, 0);
    Send(KiteEventName::QuestionMoveInOverAction, std::make_shared<BaseEventParams>());
}

Task<> QuestionBaseUI::MoveOut(Ptr<QuestionBaseUI> next)
{
    Send(QuillEventName::UIMoveOutBegin, std::make_shared<QuillUiMoveParams>(this));
    if (next == this)
        co_return;
    Cts.Renew(); // what it was still doing, or saying, would count for the next one
    StopSoundPlay();
    co_await Slide(0, -1);
}

Task<> QuestionBaseUI::OnStart()
{
    PlayStartAudio();
    co_return;
}

// ---- Sounds

Task<> QuestionBaseUI::PlayQuestionSound(std::string source)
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
    if (const Shared<DataSimple> question = DataBase ? DataBase->CurrentQuestion() : nullptr)
        co_await PlayAudio(Either(question->EndAudioName, question->OfAnswer(&OptionData::AudioName)));
}

bool QuestionBaseUI::ShowCoursePicture(Ptr<Image> image, const std::string& name)
{
    image->SetSprite(name.empty() ? nullptr : KiteResManager::Instance()->LoadCourseSprite(this, name, image));
    const bool isThere = bool(image->GetSprite());
    image->GetNode().Parent()->SetShown(isThere);
    return isThere;
}

}
