/*
 * Leads the pupil through the race game, from loading to the closing panel. Build dresses the
 * backdrop from runData and hides the three panels; PlayStartAudio then awaits choosing, racing
 * and celebrating in turn. What one step returns feeds the next: the chosen runner's number goes
 * into the race, the order of arrival onto the podium. JumpImage covers the screen while one panel
 * replaces another.
 */
#include "questions/race/GameRunUI.h"

#include "data/QuestionSeries.h"
#include "engine/core/Loop.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "lesson/GameOverTipUI.h"
#include "questions/games/GameFigure.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/GameResLoadPanel.h"
#include "questions/games/RunBgMove.h"
#include "questions/race/MainUI.h"
#include "questions/race/RunGameEndCtrl.h"
#include "questions/race/RunGameStartCtrl.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(GameRunUI, GameSecondBaseUI, _panelType, LoadPanel, RunGameStartCtrl, MainUI, RunGameEndCtrl, JumpImage, Sky,
    Audience, PaoDao)
FIELDS(GameRunUILogic, GamePlayLogic)
FIELDS(GameRunContainLogic, GameContainerLogic)

void GameRunUILogic::StartLogic(Shared<DataBase> data)
{
    // Set before the base class starts on the same data, so an index left from an earlier run is
    // not taken up again. Data of another type passes through untouched.
    if (const auto game = data.As<QuestionSeries>())
        game->NowIndex = 0;
    GamePlayLogic::StartLogic(data);
}

void GameRunUI::Build()
{
    QuillDebug::Log(Format("帧率{0}", Loop::TargetRate()));
    if (!GameLogic->FindQuestion())
        throw std::runtime_error("there are no questions in the race");
    runData = Settings<RunData>()->GameRunData;
    Dress(Sky, runData->skyBG);
    Dress(PaoDao, runData->paodaoBG);
    for (const Own<Node>& place : Audience->GetNode().Children()) {
        place->DestroyChildren();
        const Ptr<GameFigure> crowd = place->AddChild("Crowd")->Add<GameFigure>();
        crowd->Init(runData->MainRunData.AudienceSpine, this);
        crowd->PlayStartAni();
        // The place's own picture stays on only where the figure can't be seen, so the two don't
        // overlap.
        place->Get<Image>()->SetOn(!crowd->CanBeSeen());
    }
    for (const Ptr<RunBgMove>& strip : { Sky, Audience, PaoDao })
        strip->Show(0);
    Show(nullptr);
    JumpImage->colour.a = 0;
    const LoadRunData& load = runData->LoadRunData;
    LoadPanel->InitUIData(this,
        { .BgName = load.BGName,
            .Icon = load.LoadIconName,
            .ProgressName = load.LoadBgNameOne,
            .ProgressBarName = load.LoadBgNameTwo });
}

void GameRunUI::Dress(Ptr<RunBgMove> strip, const std::string& picture)
{
    for (const Own<Node>& place : strip->GetNode().Children())
        GameSecondBaseUI::Dress(place->Get<Image>(), picture);
}

// Shows one of the three and hides the others; nullptr equals none of them, which is how Build
// hides all three.
void GameRunUI::Show(Ptr<Component> panel)
{
    for (const Ptr<Component>& one :
        { Ptr<Component>(RunGameStartCtrl), Ptr<Component>(MainUI), Ptr<Component>(RunGameEndCtrl) })
        one->GetNode().SetShown(one == panel);
}

Task<> GameRunUI::JumpTo(Ptr<Component> panel, Seconds covers, Seconds uncovers)
{
    Colour sky = JumpImage->colour;
    sky.a = 1;
    // Awaited, so the panels change behind an opaque picture. The second tween isn't: with 0.5s
    // and 2s the race begins half a second after the call, and the cover fades during its first
    // two seconds.
    co_await ColourTo(JumpImage, sky, covers)->End(Ct());
    Show(panel);
    sky.a = 0;
    ColourTo(JumpImage, sky, uncovers);
}

Task<> GameRunUI::PlayStartAudio()
{
    // Read before the next line can raise the flag; otherwise a screen that starts on a later
    // panel would take its first music for already playing.
    const bool hasMusic = isPlayedAgain; // it goes on
    isPlayedAgain |= _panelType != QuillbayTemplate::PanelType::LoadPanel;
    co_await Load(LoadPanel);
    if (!hasMusic)
        PlayMusic(runData->StartRunData.BgAudio);
    IsCanCtrl = true;
    Show(RunGameStartCtrl);
    const int runner = co_await RunGameStartCtrl->Choose(this, runData);
    co_await JumpTo(MainUI, 0.5s, 2s);
    SoundManager::Instance().SetBgSoundVolume(0.7f);
    const List<int> order = co_await MainUI->Race(this, runData, runner);
    co_await JumpTo(RunGameEndCtrl, 1s, 1s);
    IsCanCtrl = false;
    co_await RunGameEndCtrl->Celebrate(this, runData, order);
    const RunOverUI& look = runData->OverRunData.runOverUI;
    const auto panel = std::make_shared<OverPanel>(look.BgUI, look.LeftUI, look.RightUI);
    panel->ScoreNum = ToText(GameLogic->Score);
    panel->GoNextAction = Bind(this, &GameRunUI::JumpToNextPage);
    OpenOverTip(panel);
}

void GameRunUI::JumpToNextPage()
{
    QuillDebug::Log("跳到下一个页面");
    FinishGame();
}

}
