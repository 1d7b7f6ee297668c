#include "questions/games/GameSecondBaseUI.h"

#include "data/GameDataContainer.h"
#include "engine/graphics/Arrival.h"
#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "launch/FrameRate.h"
#include "lesson/GameOverTipUI.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/GameResLoadPanel.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(GameSecondBaseUI, QSimpleBaseUI)
ALSO_NAMED(GameSecondBaseUI, GameBaseUI)

void GameSecondBaseUI::InitUI(Shared<QuillbayTemplate::DataBase> data)
{
    const auto game = data.As<GameDataContainer>(); // it stands alone
    if (game)
        WholeLogic = game->GameData->LogicBase;
    GameLogic = WholeLogic.As<GameLogicBase>();
    DataGameBase = GameLogic->CurrentData;
    if (!isPlayedAgain) // the game before it may have been left in the middle
        StopMusic();
    IsSetTargetFrame = false;
    Utils::SetTargetFrame(QuillbayConstant::MidTargetFrameRate);
    SetUseProgress(false);
    QSimpleBaseUI::InitUI(data);
    if (!game)
        return;
    SimpleData = game->CurrentQuestion();
    Build();
}

std::string GameSecondBaseUI::GetBgName() { return DataGameBase ? DataGameBase->GetBgName() : ""; }

void GameSecondBaseUI::LoadPictures()
{
    for (const std::string& picture : DataGameBase->GetQuestionSpriteList())
        KiteResManager::Instance()->LoadCourseSprite(this, picture);
}

Task<> GameSecondBaseUI::Load(Ptr<GameResLoadPanel> panel)
{
    if (std::exchange(isPlayedAgain, false)) {
        panel->HidePanel();
        co_return;
    }
    LoadPictures();
    PicturesArrive(Ct()); // while the bar moves, or the game would stop for them
    co_await panel->StartProgress();
}

void GameSecondBaseUI::WhenDisabled()
{
    StopMusic();
    QSimpleBaseUI::WhenDisabled();
}

// ---- The end

std::string GameSecondBaseUI::GameOverUIName() const { return DataGameBase->GameEventData->GameOverUIName; }

void GameSecondBaseUI::OpenOverTip(Shared<OverPanel> panel)
{
    if (!panel->RestartAction)
        panel->RestartAction = Bind(this, &GameSecondBaseUI::RestartGame);
    if (!panel->GoNextAction)
        panel->GoNextAction = Bind(this, &GameSecondBaseUI::FinishGame);
    panel->IsHorizontal = true;
    // Without a panel the pupil could not go on.
    const std::string own = GameOverUIName();
    KiteResManager& resources = *KiteResManager::Instance();
    const Ptr<Node> tip = own.empty() ? nullptr : resources.LoadUiPrefab(own);
    const bool isThere = tip && tip->Get<GameOverTipBaseUI>();
    if (tip)
        resources.UnUseBaseUI(own); // it was only looked for
    UIHelp::OpenCommonUI(std::make_shared<OpenNewGameOverParams>(isThere ? own : UIName::GameOverTip, panel));
}

void GameSecondBaseUI::RestartGame()
{
    isPlayedAgain = true;
    GameLogic->ResetGame();
    InitUI(DataBase);
    PlayStartAudio();
}

void GameSecondBaseUI::FinishGame()
{
    StopMusic(); // the next screen may have begun its own by the time this one is gone
    ThisQIsOver = true;
    GameLogic->Series()->NowIndex = DataGameBase->GetQNum() - 1;
    QuestionSuccess();
}

}
