/*
 * Runs a film with questions from start to end: play to a stop, open the question's panel on the
 * card, let its time run down, close it, report it done, go on. The panel is opened in a
 * roundabout way: the logic starts the question, whose own logic sends an event that
 * OpenQuestionUI hears. NowQuestionUICtrl holds the open panel, and ShowStartIsOver tells the
 * waiting loop that its stars are over.
 */
#include "questions/video/NewVideoUI.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Slider.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "questions/video/Film.h"
#include "questions/video/VideoLogic.h"
#include "questions/video/VideoPanel.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(NewVideoBaseUI, QSimpleBaseUI)
FIELDS(NewVideoUI, NewVideoBaseUI, Film, Slider, Content, QuestionTypeList)

void NewVideoUI::InitUI(Shared<QuillbayTemplate::DataBase> video)
{
    NewVideoBaseUI::InitUI(video);
    FunConstant = video.As<DataVideo>();
    _logic = video ? video->LogicBase.As<NewVideoLogic>() : nullptr;
    if (!FunConstant || !_logic)
        throw std::runtime_error("there is no film in it, or its logic is another one");
    FunConstant->NowIndex = 0;
    CloseQuestion();
    for (const Shared<DataSimple>& question : FunConstant->GetQuestionList()) { // or the film would stop for them
        for (const std::string& picture : question->OfOptions(&OptionData::PicName)) {
            if (!picture.empty())
                KiteResManager::Instance()->LoadCourseSprite(this, picture);
        }
    }
    // Not awaited: the film loads meanwhile, and PlayTo waits for it.
    Film->Open(FunConstant);
}

void NewVideoUI::RegisterEventMessage()
{
    Listen(this, QuillEventName::VideoShowStarOver, &NewVideoUI::ShowStartOver);
    Listen(this, KiteEventName::OpenVideoUIQuestion, &NewVideoUI::OpenQuestionUI);
}

Ptr<BaseUI> NewVideoUI::GetNowShowUI()
{
    return NowQuestionUICtrl ? Ptr<BaseUI>(NowQuestionUICtrl) : Ptr<BaseUI>(this);
}

Task<> NewVideoUI::PlayStartAudio()
{
    const int count = int(FunConstant->QuestionList.size());
    for (int i = 0; i < count; ++i) {
        co_await Film->PlayTo(i, Ct());
        co_await PlayWaitAnswer(i);
    }
    // The last PlayWaitAnswer has already reported all questions done; going on would report the
    // end twice.
    if (count)
        co_return;
    co_await Film->PlayTo(0, Ct());
    // With no questions, zero done is already the end, so this finishes the film. One that cannot
    // be seen is skipped instead.
    if (Film->CanBeSeen())
        _logic->QuestionSuccess(0);
    else
        LogicMng::Instance()->SkipQuestion(FunConstant);
}

// ---- A question

Task<> NewVideoUI::PlayWaitAnswer(int index)
{
    // Cleared before the panel opens, so that the stars of the question before cannot end the wait
    // for this one.
    ShowStartIsOver = false;
    if (OpenQuestion(index)) {
        co_await Delay(ReadingTime(*NowQuestionUICtrl->SimpleData));
        Slider->GetNode().SetShown(true);
        Slider->SetValue(1);
        const Ptr<engine::Slider> bar = Slider;
        co_await Animate<float>(
            bar.Get(), [bar] { return bar->Value(); }, [bar](float value) { bar->SetValue(value); }, 0, WaitAnswerTime)
            ->End(Ct());
        Slider->GetNode().SetShown(false);
        // The panel ends by its own clock, not by this bar, so its event is awaited before the
        // card closes.
        co_await Until([this] { return ShowStartIsOver; });
        co_await Delay(1s);
        CloseQuestion();
    }
    // Reached for a question that was left out as well, or the lesson would never go on after a
    // film whose last question fails. Of three questions, index 2 reports 3, which is the end.
    _logic->QuestionSuccess(index + 1);
}

bool NewVideoUI::OpenQuestion(int index)
{
    std::string problem = "there is no panel for it";
    try {
        _logic->OpenVideoQuestionUI(index);
        // Counts on OpenQuestionUI having run within the call above; a panel whose InitUI gave it
        // no data does not count as open.
        if (NowQuestionUICtrl && NowQuestionUICtrl->SimpleData)
            return true;
    } catch (const std::exception& thrown) {
        problem = thrown.what();
    }
    Log::Error(QuillDebug::Masked(Format("question {0} of a film is left out: {1}", index + 1, problem)));
    // A panel that threw halfway may already be shown on the card.
    CloseQuestion();
    return false;
}

void NewVideoUI::OpenQuestionUI(Shared<OpenCourseEventParams> question)
{
    NowQuestionUICtrl = GetQuestionPrefab(question->UiName);
    if (!NowQuestionUICtrl)
        return;
    Content->SetShown(true);
    NowQuestionUICtrl->InitUI(question->Params->Data);
}

Ptr<QSimpleBaseUI> NewVideoUI::GetQuestionPrefab(const std::string& prefabName)
{
    Ptr<QSimpleBaseUI> found;
    for (const Ptr<QSimpleBaseUI>& panel : QuestionTypeList) {
        const bool isIt = panel->GetNode().Name() == prefabName;
        // Every panel is set, not just the one found, so that the one from the stop before is
        // hidden.
        panel->GetNode().SetShown(isIt);
        if (isIt)
            found = panel;
    }
    return found;
}

void NewVideoUI::CloseQuestion()
{
    Slider->GetNode().SetShown(false);
    Content->SetShown(false);
    // There is none yet when InitUI calls this.
    if (NowQuestionUICtrl)
        NowQuestionUICtrl->GetNode().SetShown(false);
    NowQuestionUICtrl = nullptr;
}

}
