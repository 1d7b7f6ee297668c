#pragma once
#include "questions/games/GameContainerLogic.h"
#include "questions/games/GamePlayLogic.h"
#include "questions/games/GameSecondBaseUI.h"
#include "questions/race/RunData.h"

namespace QuillbayTemplate {

class MainUI;
class RunBgMove;
class RunGameEndCtrl;
class RunGameStartCtrl;

NAMED_ENUM(PanelType, LoadPanel, StartPanel, MainPanel, OverPanel)

// A running race, which the pupil's runner wins by right answers: the pupil chooses it, they race, they stand on the
// podium.
class GameRunUI final : public GameSecondBaseUI {
    HAS_FIELDS
public:
    QuillbayTemplate::PanelType _panelType = QuillbayTemplate::PanelType::LoadPanel; // what it begins with
    Ptr<GameResLoadPanel> LoadPanel;
    Ptr<QuillbayTemplate::RunGameStartCtrl> RunGameStartCtrl;
    Ptr<QuillbayTemplate::MainUI> MainUI;
    Ptr<QuillbayTemplate::RunGameEndCtrl> RunGameEndCtrl;
    Ptr<Image> JumpImage; // hides how one turns into the next
    Ptr<RunBgMove> Sky, Audience, PaoDao;

    Task<> PlayStartAudio() override;

protected:
    void Build() override;

private:
    void Dress(Ptr<RunBgMove> strip, const std::string& picture);
    void Show(Ptr<Component> panel);
    void JumpToNextPage();
    Task<> JumpTo(Ptr<Component> panel, Seconds covers, Seconds uncovers);

    Shared<GameRunData> runData;
};

// Opens it with the whole game; the screen tells what happens.
class GameRunUILogic final : public GamePlayLogic {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override; // always from the first question
    void ReportData() override { }
};
class GameRunContainLogic final : public GameContainerLogic {
    HAS_FIELDS
    const char* PlayedBy() const override { return "GameRunUILogic"; }
};

}
