#include "lesson/GameOverUI.h"

#include "engine/motion/Figure.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/events/QuillEventName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "reporting/DataReportManager.h"
#include "reporting/DotReport.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(GameOverUI, UIWindowSnd, ButtonPlay, SkeletonAni, ImageBg)
FIELDS(EnGameOverUI, GameOverUI, AllSkeletonAnis)
FIELDS(CommonGameOverUI, GameOverUI, CnPanel, EnPanel, CnRePlayBtn, EnRePlayBtn)

void GameOverUI::InitUI(EventParams data)
{
    UIWindowSnd::InitUI(data);
    SoundManager::Instance().PlayUISound("gameOver");
    ButtonPlay->click.Set(Bind(this, &GameOverUI::OnButtonClick));
    if (const auto lesson = data.As<OpenGameOverParams>()) {
        KiteResManager& resources = *KiteResManager::Instance();
        const Ptr<Sprite> scene = resources.LoadSceneSprite(this, lesson->BgName, ImageBg);
        // Only then any picture of that name: it may be one of an option, or a piece of a card.
        ImageBg->SetSprite(scene ? scene : resources.LoadSprite(this, lesson->BgName, ImageBg));
    }
    ButtonPlay->interactable = false; // a tap meant for the last question is none
    Arrive();
    DoGameOverAni();
    if (LogicMng::Instance()->CanBePlayed()) // else nothing was completed
        DataReportManager::Instance().CompleteQuestion();
}

void GameOverUI::RegisterEventMessage() { Listen(this, QuillEventName::UnloadOrvix, &GameOverUI::CloseAndDestory); }

void GameOverUI::DestroyHandler() { KiteResManager::ReleaseAll(this); }

void GameOverUI::DoGameOverAni()
{
    if (!SkeletonAni)
        return;
    SkeletonAni->Play("play", false);
    SkeletonAni->Queue("xunhuan", true);
}

void GameOverUI::DestorySkeletonAni()
{
    if (SkeletonAni)
        SkeletonAni->GetNode().Destroy();
}

Task<> GameOverUI::Arrive()
{
    co_await FadeInWithPictures(&GetNode(), Ct());
    co_await Delay(0.5s);
    ButtonPlay->interactable = true;
}

void GameOverUI::OnButtonClick()
{
    SoundManager::Instance().StopSound("gameOver");
    UIHelp::GiveWay(this);
    DotReport::Instance().ReStart();
    LogicMng::Instance()->RestartQuestion();
}

void GameOverUI::CloseAndDestory() { UIHelp::Close(this); }

void CommonGameOverUI::InitUI(EventParams data)
{
    SetShowPanel();
    GameOverUI::InitUI(data);
}

void CommonGameOverUI::SetShowPanel()
{
    const bool isEnglish = LessonData::instance().BusinessLanguage == QuillbayConstant::BusinessLanguage::English;
    CnPanel->SetShown(!isEnglish);
    EnPanel->SetShown(isEnglish);
    ButtonPlay = isEnglish ? EnRePlayBtn : CnRePlayBtn;
}

}
