#pragma once
#include "foundation/UIName.h"
#include "questions/games/GameSecondBaseUI.h"
#include "questions/tiles/EliminateData.h"
#include "questions/tiles/GameController.h"

namespace QuillbayTemplate {

// Match three: a round lasts until the time is up and the board is at rest.
class EliminateUICtrl final : public GameSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<GameController> BoomGameController;
    Ptr<Text> ShowLastTime, ShowSourceText;
    Ptr<Node> StartGamePanel; // comes by as a round begins
    List<Colour> colours; // of tiles without a background of their own, by kind

    Task<> PlayStartAudio() override;
    void EveryFrame() override;
    void GetPlayBoomAudio(int index, int count); // a line of this kind is gone: points, and a sound

protected:
    void Build() override;
    void RestartGame() override;
    std::string GameOverUIName() const override { return UIName::GameOverTip; }

private:
    Task<> GameStartAni();
    Task<> InitLimitedTime();
    void ShowScore();
    void OpenTip();
    void GoOn();

    Shared<DataGameEliminate> settings;
    List<BoomItemData> kinds;
};

}
