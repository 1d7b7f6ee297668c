#pragma once
#include "questions/games/GameSecondBaseUI.h"

namespace QuillbayTemplate {

class GameSearchLogicCtrl;
class ReadFollowSearch;
class StageCtrl;
struct SearchData;

// Somebody has to be shown the way through a grid, once for each question, whose word waits at the goal and is read
// aloud there. In the first rounds it is led step by step, then whole ways are planned, which grow longer.
class GameSearchUI final : public GameSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<GameSearchLogicCtrl> searchCtrl;
    Ptr<StageCtrl> stageCtrl;
    Ptr<ReadFollowSearch> readFollowSearch;
    Ptr<GameResLoadPanel> loadPanle;

    Task<> PlayStartAudio() override;

    void SetBtnState(bool onOff);
    void MoveOverPath(); // the way is planned anew, from where the walker stands
    Task<> PlayChengZaiSound(); // of the goal as it appears

protected:
    void Build() override;

private:
    int StepsOf(int round) const; // 0: step by step
    Task<> PlayRound();
    Task<> ReadWord(Shared<DataSimple> question);
    void GameOver();

    Shared<SearchData> settings;
    int stars = 0;
};

}
