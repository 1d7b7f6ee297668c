#include "lesson/GameOverTipUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/events/KiteEventName.h"
#include "reporting/DotReport.h"
#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(
    OverPanel, DataBase, BgPanel, ScoreBg, LeftPanel, RightPanel, ScoreNum, ComboNum, RightNum, IsHorizontal, OverAudio)
FIELDS(OpenNewGameOverParams, OpenCommonEventParams, Params)
FIELDS(GameOverTipBaseUI, UITopLayer)
FIELDS(GameOverTipUI, GameOverTipBaseUI, PlayAgainBtn, ContinueBtn, RotationNode, Bg, ScorceImage, ShowScorceText)

OverPanel::OverPanel(std::string bgPanel, std::string leftPanel, std::string rightPanel)
    : BgPanel(std::move(bgPanel)), LeftPanel(std::move(leftPanel)), RightPanel(std::move(rightPanel))
{
}

OpenNewGameOverParams::OpenNewGameOverParams(std::string uiName, Shared<OverPanel> panelData)
    : OpenCommonEventParams(std::move(uiName)), Params(std::make_shared<OpenParams>())
{
    Params->Data = std::move(panelData);
}

OpenNewGameOverParams::OpenNewGameOverParams(std::string uiName, std::string bgPath, std::string leftBtnPath,
    std::string rightBtnPath, std::string scorceBgPath, std::string scoreNum, int continueRightNum, int rightCount,
    bool isHorizontal, Action leftBtnAction, Action rightBtnAction, std::string overAudio)
    : OpenNewGameOverParams(std::move(uiName), std::make_shared<OverPanel>())
{
    OverPanel& panel = *Params->Data.As<OverPanel>();
    panel.BgPanel = std::move(bgPath);
    panel.LeftPanel = std::move(leftBtnPath);
    panel.RightPanel = std::move(rightBtnPath);
    panel.ScoreBg = std::move(scorceBgPath);
    panel.ScoreNum = std::move(scoreNum);
    panel.ComboNum = continueRightNum;
    panel.RightNum = rightCount;
    panel.IsHorizontal = isHorizontal;
    panel.RestartAction = std::move(leftBtnAction);
    panel.GoNextAction = std::move(rightBtnAction);
    panel.OverAudio = std::move(overAudio);
}

void GameOverTipBaseUI::InitUI(EventParams data)
{
    UITopLayer::InitUI(data);
    DataUi = data.As<OpenNewGameOverParams>();
    DotReport::Instance().ReportData(ReportType::gameOver);
}

// The lesson can go on without the pupil.
void GameOverTipBaseUI::RegisterEventMessage()
{
    Listen(this, KiteEventName::OpenCourseUI, &GameOverTipBaseUI::Leave);
    Listen(this, KiteEventName::GameOver, &GameOverTipBaseUI::Leave);
}

void GameOverTipBaseUI::DestroyHandler() { KiteResManager::ReleaseAll(this); }

void GameOverTipUI::InitUI(EventParams data)
{
    GameOverTipBaseUI::InitUI(data);
    Data = DataUi->Params->Data.As<OverPanel>();
    InitPanel();
    PlayAgainBtn->click.Set(Bind(this, &GameOverTipUI::PlayAgain));
    ContinueBtn->click.Set(Bind(this, &GameOverTipUI::Continue));
    AwaitPictures(&GetNode(), Ct());
}

void GameOverTipUI::InitPanel()
{
    if (!Data->OverAudio.empty())
        SoundManager::Instance().PlayUISound(Data->OverAudio);
    RotationNode->SetRotation({ 0, 0, Data->IsHorizontal ? 0.f : 90.f });
    ShowPicture(Bg, Data->BgPanel);
    ShowPicture(ScorceImage, Data->ScoreBg);
    ShowButton(PlayAgainBtn, Data->LeftPanel);
    ShowButton(ContinueBtn, Data->RightPanel);
    ShowScorceText->SetText(Data->ScoreNum);
}

bool GameOverTipUI::ShowPicture(Ptr<Image> image, const std::string& path)
{
    const bool isOwn = Dress(image, path);
    if (isOwn)
        image->SetNativeSize();
    return isOwn;
}

// A picture of the game's own stands without the foot of ours.
void GameOverTipUI::ShowButton(Ptr<Button> button, const std::string& path)
{
    const bool isOwn = ShowPicture(button->face->Get<Image>(), path);
    if (const Ptr<Node> foot = button->GetNode().Find("Foot"))
        foot->SetShown(!isOwn);
}

void GameOverTipUI::PlayAgain()
{
    const Shared<OverPanel> game = Data;
    SoundManager::Instance().StopSound(game->OverAudio); // what comes next may speak at once
    UIHelp::Close(this);
    DotReport::Instance().ReportData(ReportType::gameStartLoad);
    DotReport::Instance().ReportData(ReportType::gameLoadOver);
    game->RestartAction();
}

void GameOverTipUI::Continue()
{
    const Shared<OverPanel> game = Data;
    SoundManager::Instance().StopSound(game->OverAudio); // what comes next may speak at once
    UIHelp::GiveWay(this);
    game->GoNextAction();
}

}
