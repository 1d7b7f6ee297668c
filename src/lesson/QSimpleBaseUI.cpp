#include "lesson/QSimpleBaseUI.h"

#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/FrameRate.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "lesson/ShowStartUI.h"
#include "lesson/SimpleBaseLogic.h"
#include "screens/Random.h"
#include "screens/elements/Children.h"
#include "screens/elements/HomeWorkProgressMgr.h"
#include "screens/elements/TextNode.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(QSimpleBaseUI, LiveQuestionUI, ImageBg, ShowIntroduceText, ShowIntroduceTextNode)

void QSimpleBaseUI::InitUI(Shared<QuillbayTemplate::DataBase> dataBase)
{
    LiveQuestionUI::InitUI(dataBase);
    if (IsSetTargetFrame)
        Utils::SetTargetFrame(QuillbayConstant::LowTargetFrameRate);
    IsCanCtrl = ThisQIsOver = ThisHasCheckNoRecord = TiSoundHadPlayOver = false;
    if (const auto question = dataBase.As<DataSimple>()) {
        SimpleData = question;
        SimpleLogic = question->LogicBase.As<SimpleBaseLogic>();
    }
    if (dataBase && (SimpleData == dataBase || dataBase->IsGame()))
        uiName = dataBase->PrefabName;
    randomSeed = Utils::GetRandomSeed();
    if (IsUseProgress())
        OpenCurseProgress();
}

Task<> QSimpleBaseUI::OnStart()
{
    PlayStartAudio();
    co_return;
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
    if (const Ptr<KiteResManager> resources = KiteResManager::Instance())
        resources->UnUseAllAssetByBaseUI(this);
}

void QSimpleBaseUI::SetBgName(const std::string& bgName)
{
    if (SimpleData && LessonData::instance().CurrentClassType == ClassType::PresetBundle)
        SimpleData->BgName = bgName;
}

std::string QSimpleBaseUI::UseNewBackground()
{
    if (SimpleData)
        SimpleData->BgName = UIName::NewHomeWorkBg;
    return QSimpleBaseUI::GetBgName();
}

// ---- Coming and going

Task<> QSimpleBaseUI::Slide(float from, float to)
{
    const float width = ImageBg ? ImageBg->GetNode().Width() : Screen::CanvasSize().x;
    GetNode().SetLocalPosition({ from * width, 0 });
    co_await MoveTo(&GetNode(), { to * width, 0 }, Seconds(UIConstants::MoveTime))->End(Ct());
}

Task<> QSimpleBaseUI::MoveIn(Ptr<QuestionBaseUI> current)
{
    LiveQuestionUI::MoveIn(current);
    co_await Slide(1, 0);
    Send(KiteEventName::QuestionMoveInOverAction, std::make_shared<BaseEventParams>());
}

Task<> QSimpleBaseUI::MoveOut(Ptr<QuestionBaseUI> next)
{
    LiveQuestionUI::MoveOut(next);
    co_await Slide(0, -1);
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
        co_await PlayAudio(SimpleData->IntroduceSound);
}

Task<> QSimpleBaseUI::PlayStemAudio()
{
    if (SimpleData)
        co_await PlayAudio(SoundOrAnswer(SimpleData->QuestionSound, *SimpleData));
}

void QSimpleBaseUI::SetIntroduceText(const DataSimple& data)
{
    const bool isShown = !data.IntroduceMsg.empty();
    if (ShowIntroduceText) {
        const Ptr<Node> frame = ShowIntroduceText->GetNode().Parent();
        frame->SetShown(isShown);
        ShowIntroduceText->SetText(data.IntroduceMsg);
        Utils::ResizeContent(frame);
    }
    if (ShowIntroduceTextNode) {
        ShowIntroduceTextNode->GetNode().SetShown(isShown);
        ShowIntroduceTextNode->SetText(data.IntroduceMsg);
        isShown ? ShowIntroduceTextNode->Show() : ShowIntroduceTextNode->Hide();
    }
}

// ---- Stars and progress

Task<> QSimpleBaseUI::PlayStarUI(int starnum)
{
    const Own<StartUIPlayCtrl> stars = Make<StartUIPlayCtrl>();
    co_await stars->PlayStarAni(starnum, Ct());
}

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
    _curseProgress->UpdatePro(lesson.GetQuestionProgressNum(), lesson.questionsMax());
}

}
