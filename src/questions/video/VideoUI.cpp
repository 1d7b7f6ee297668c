#include "questions/video/VideoUI.h"

#include "engine/core/Log.h"
#include "engine/ui/Image.h"
#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "questions/video/Film.h"
#include "questions/video/VideoLogic.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(VideoUI, QuestionBaseUI, Film)

void VideoUI::InitUI(Shared<QuillbayTemplate::DataBase> video)
{
    QuestionBaseUI::InitUI(video);
    _dataVideo = video.As<DataVideo>();
    _logic = video ? video->LogicBase.As<VideoLogic>() : nullptr;
    if (!_dataVideo || !_logic)
        throw std::runtime_error("there is no film in it, or its logic is another one");
    ShowQuestion(false);
    Film->Open(_dataVideo);
}

void VideoUI::ShowQuestion(bool isOn)
{
    _pauseVideo = isOn;
    ImageBg->GetNode().SetShown(isOn);
}

void VideoUI::RegisterEventMessage() { Listen(this, QuillEventName::VideoNeedPlay, &VideoUI::ResumeVideo); }

void VideoUI::ResumeVideo(Shared<VideoEventParams> place)
{
    if (!place)
        return;
    ShowQuestion(false);
    _nextIndex = place->Data->Index;
}

Task<> VideoUI::PlayStartAudio()
{
    while (_logic->IsNeedControl()) {
        co_await Film->PlayTo(_nextIndex, Ct());
        ShowQuestion(true);
        StartNextQuestion();
        co_await Until([this] { return !_pauseVideo; });
    }
    co_await Film->PlayTo(_nextIndex, Ct());
    LogicMng::Instance()->QuestionSuccessFunc();
}

void VideoUI::StartNextQuestion()
{
    try {
        _logic->StartNextQuestion();
    } catch (const std::exception& problem) {
        Log::Error(QuillDebug::Masked(Format("a question of a film is left out: {0}", problem.what())));
        LogicMng::Instance()->QuestionSuccessFunc();
    }
}

// ---- The end

bool VideoUI::IsNeedStayInStack() const { return LogicMng::Instance()->GetNowUseDataBase() == _dataVideo; }

void VideoUI::EveryFrame()
{
    if (_dataVideo && !IsNeedStayInStack() && !std::exchange(isLeaving, true))
        Leave();
}

// What comes next knows only of the question that was over the film.
Task<> VideoUI::Leave()
{
    co_await MoveOut(nullptr);
    UIHelp::Close(this);
}

}
