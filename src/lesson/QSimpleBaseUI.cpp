#include "lesson/QSimpleBaseUI.h"

#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "launch/FrameRate.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "lesson/ShowStartUI.h"
#include "lesson/SimpleBaseLogic.h"
#include "screens/Random.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"
#include "screens/elements/HomeWorkProgressMgr.h"
#include "screens/elements/SoundSign.h"
#include "screens/elements/TextNode.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(QSimpleBaseUI, LiveQuestionUI, ShowIntroduceText, ShowIntroduceTextNode, SoundBtn, soundButton, background, stem,
    repeated, end, pauseAfterSound)

void QSimpleBaseUI::InitUI(Shared<QuillbayTemplate::DataBase> dataBase)
{
    LiveQuestionUI::InitUI(dataBase);
    if (IsSetTargetFrame)
        Utils::SetTargetFrame(QuillbayConstant::LowTargetFrameRate);
    IsCanCtrl = ThisQIsOver = hasSucceeded = ThisHasCheckNoRecord = TiSoundHadPlayOver = false;
    turn = LogicMng::Instance() ? LogicMng::Instance()->Turn() : 0;
    randomSeed = Utils::GetRandomSeed();
    if (dataBase)
        uiName = dataBase->PrefabName;
    if (IsUseProgress())
        OpenCurseProgress();
    if (SoundBtn) {
        ShowSound(false);
        SoundBtn->click.Set(Bind(this, &QSimpleBaseUI::OnSoundBtn));
    }
    const auto question = dataBase.As<DataSimple>();
    if (!question && !HoldsQuestions())
        throw std::runtime_error("its record is no question");
    if (!question)
        return;
    SimpleData = question;
    SimpleLogic = question->LogicBase.As<SimpleBaseLogic>();
    if (!SimpleLogic && !WholeLogic)
        throw std::runtime_error("its question has no logic for simple questions");
    SetIntroduceText(*question);
    try {
        Build();
    } catch (const std::exception& problem) { // whoever wrote the lesson has to find it
        const std::string what = problem.what();
        const std::string place = Format(", in \"{0}\"", Either(question->Question, question->ConfigAnswer));
        throw std::runtime_error(what.ends_with(place) ? what : what + place);
    }
}

void QSimpleBaseUI::InitUI(Shared<DataSimple> question, Ptr<QuestionLogicBase> wholeLogic)
{
    IsSetOrder = false;
    SetUseProgress(false);
    WholeLogic = wholeLogic;
    InitUI(question);
}

QuillbayConstant::SubQuestionType QSimpleBaseUI::PanelType() const
{
    int type = 0;
    if (!ParseValue(SimpleData->PanelType, type))
        throw std::runtime_error(Format("\"{0}\" is no panel type", SimpleData->PanelType));
    return QuillbayConstant::SubQuestionType(type);
}

// Exactly this one: the next question may have a screen of the same name.
Task<> QSimpleBaseUI::Close()
{
    UIHelp::Close(this);
    co_return;
}

void QSimpleBaseUI::WhenDisabled()
{
    LiveQuestionUI::WhenDisabled();
    KiteResManager::ReleaseAll(this);
}

void QSimpleBaseUI::SetBgName(const std::string& bgName)
{
    if (SimpleData && LessonData::instance().CurrentClassType == ClassType::PresetBundle)
        SimpleData->BgName = bgName;
}

std::string QSimpleBaseUI::GetBgName()
{
    if (!SimpleData)
        return {};
    const bool isStreamed = LessonData::instance().CurrentClassType == ClassType::Stream;
    if (background == Background::New || (background == Background::NewWhenStreamed && isStreamed))
        SimpleData->BgName = UIName::NewHomeWorkBg;
    return SimpleData->BgName;
}

// ---- The opening

Task<> QSimpleBaseUI::PlayStartAudio()
{
    IsCanCtrl = true;
    QuillDebug::Log("PlayStartAudio，PlayStartAudio，IsCanCtrl = true;");
    co_await PlayIntroduceSound();
    if (!ThisQIsOver) // else the question is answered already
        co_await PlayStemAudio();
}

Task<> QSimpleBaseUI::PlayIntroduceSound()
{
    if (SimpleData)
        co_await PlayQuestionSound(SimpleData->IntroduceSound);
}

void QSimpleBaseUI::SetIntroduceText(const DataSimple& data)
{
    const bool isShown = !data.IntroduceMsg.empty();
    if (ShowIntroduceText) {
        const Ptr<Node> frame = ShowIntroduceText->GetNode().Parent();
        frame->SetShown(isShown);
        frame->GetOrAdd<AlphaGroup>()->alpha = 1;
        ShowIntroduceText->SetText(data.IntroduceMsg);
        Utils::ResizeContent(frame);
        // In the middle, but not below the progress: long words reach to the left, where there is room.
        constexpr float progress = 688;
        const float right = frame->Parent()->Width() / 2 - progress;
        frame->SetAnchoredPosition({ std::min(right - frame->Width() / 2, 0.f), frame->AnchoredPosition().y, 0 });
    }
    if (ShowIntroduceTextNode) {
        ShowIntroduceTextNode->GetNode().SetShown(isShown);
        ShowIntroduceTextNode->SetText(data.IntroduceMsg);
        isShown ? ShowIntroduceTextNode->Show() : ShowIntroduceTextNode->Hide();
    }
}

// ---- What is heard

std::string QSimpleBaseUI::Sound(Heard what) const
{
    if (!SimpleData || what == Heard::Nothing)
        return {};
    const std::string answer = SimpleData->OfAnswer(&OptionData::AudioName), &question = SimpleData->QuestionSound;
    switch (what) {
    case Heard::Question:
        return question;
    case Heard::Answer:
        return answer;
    case Heard::QuestionElseAnswer:
        return Either(question, answer);
    case Heard::EndElseQuestion:
        return Either(SimpleData->EndAudioName, question);
    default:
        return Either(SimpleData->EndAudioName, answer);
    }
}

Task<> QSimpleBaseUI::PlayAudio(std::string source)
{
    if (source.empty())
        co_return;
    const int number = ++soundsPlayed;
    if (SoundBtn && soundButton != SoundButton::IfQuestionSounds) {
        Node& button = SoundBtn->GetNode();
        if (!button.IsShown() || button.Scale().x == 0)
            PopIn(button);
    }
    ShowSound(true);
    co_await PlayQuestionSound(source);
    if (number == soundsPlayed) // else the next one plays already
        ShowSound(false);
    if (pauseAfterSound)
        co_await Delay(Seconds(pauseAfterSound));
}

void QSimpleBaseUI::StopSoundPlay()
{
    ShowSound(false);
    LiveQuestionUI::StopSoundPlay();
}

void QSimpleBaseUI::ShowSoundButton()
{
    if (!SoundBtn)
        return;
    // A button that comes with the question's sound has its place from the start: nothing else moves then.
    const bool comes = soundButton == SoundButton::FromFirstSound && !Sound(stem).empty();
    Node& button = SoundBtn->GetNode();
    button.SetScale(comes ? 0.f : 1.f);
    button.SetShown(comes || soundButton == SoundButton::Always
        || (soundButton == SoundButton::IfQuestionSounds && !SimpleData->QuestionSound.empty()));
}

void QSimpleBaseUI::ShowSound(bool isPlaying)
{
    if (SoundBtn)
        SoundBtn->Get<SoundSign>()->ShowPlaying(isPlaying);
}

void QSimpleBaseUI::OnSoundBtn()
{
    if (SimpleData)
        SendSoundBtnEvent();
    SetSoundBtEvent();
}

void QSimpleBaseUI::SetSoundBtEvent()
{
    if (!ThisQIsOver)
        PlayAudio(Sound(repeated));
}

// ---- The end

Task<> QSimpleBaseUI::Finish()
{
    if (std::exchange(ThisQIsOver, true))
        co_return;
    IsCanCtrl = false;
    OnAnswerEnd(); // before the praise, during which a child may leave: this reports the answer
    StopSoundPlay(); // nobody needs to be told any more
    co_await PlaySuccessSound();
    co_await OpenStarUi();
    co_await PlayEndAudio();
    QuestionSuccess();
}

Task<> QSimpleBaseUI::OpenStarUi()
{
    const int stars = SimpleLogic->CalculateStarNum();
    PlayGoodAudio(stars);
    co_await PlayStarUI(stars);
}

Task<> QSimpleBaseUI::PlayStarUI(int starnum)
{
    if (turn != LogicMng::Instance()->Turn()) // another question is on already
        co_return;
    if (ShowIntroduceText) // the stars come in its place
        FadeOut(*ShowIntroduceText->GetNode().Parent());
    const Own<StartUIPlayCtrl> stars = Make<StartUIPlayCtrl>();
    co_await stars->PlayStarAni(starnum, Ct());
}

void QSimpleBaseUI::QuestionSuccess()
{
    if (turn != LogicMng::Instance()->Turn() || std::exchange(hasSucceeded, true))
        return;
    if (WholeLogic)
        WholeLogic->QuestionSuccess();
    else
        LogicMng::Instance()->QuestionSuccessFunc();
}

// ---- Progress

bool QSimpleBaseUI::IsUseProgress() const { return _isUserProgress && Launch().courseType == CourseType::Homework; }

void QSimpleBaseUI::OpenCurseProgress()
{
    if (!_curseProgress) {
        const Ptr<Node> original = KiteResManager::Instance()->LoadProgressPrefab();
        if (!original)
            return;
        _curseProgress = original->Clone(&GetNode())->Get<HomeWorkProgressMgr>();
    }
    const LogicMng& lesson = *LogicMng::Instance();
    _curseProgress->UpdatePro(lesson.GetQuestionProgressNum(), lesson.GetQuestionProgressMax());
}

}
