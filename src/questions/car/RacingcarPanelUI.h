#pragma once
#include "engine/ui/Pointer.h"
#include "questions/car/RacingCarData.h"
#include "questions/games/GameSecondBaseUI.h"

namespace engine {
class TouchBox;
}

namespace QuillbayTemplate {

class HandGuideMgr;
class MidBgCtrl;
class RaceQuestionUI;
class RacingCarCtrl;
class Runner_Chunk1;
class Runner_SceneManager1;

// A drive on a road that never ends. Questions come down while the car drives; each answer leads to a fork, and a right
// one to a road with stars, which the pupil collects by changing lanes, a wrong one to a road with puddles and stones.
class RacingcarPanelUI final : public GameSecondBaseUI, public TakesDrags {
    HAS_FIELDS
public:
    Ptr<RaceQuestionUI> RacingCarSingleUI;
    Ptr<Runner_SceneManager1> runnerSceneManager1;
    Ptr<QuillbayTemplate::RacingCarCtrl> RacingCarCtrl;
    Ptr<QuillbayTemplate::MidBgCtrl> MidBgCtrl;
    Ptr<QuillbayTemplate::GameResLoadPanel> GameResLoadPanel;
    Ptr<Node> ShowStarPanel, ShowProgressPanel; // one of them is there at a time
    Ptr<Text> ShowStarNum, ShowProgressMsg;
    Ptr<HandGuideMgr> GuideHand;
    Ptr<Node> Steering; // the lane buttons, hidden while they would do nothing
    Ptr<Button> MoveLeftBtn, MoveRightBtn;
    float InitCarSpeed = 1600; // in canvas units a second

    bool IsPassGuide = false; // the pupil has changed lanes once
    bool CheckCanMoveCar() const;

    Task<> PlayStartAudio() override;
    void EveryFrame() override;
    float Slip(Vec2 from) const override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    void Build() override;

private:
    // What the next ordinary piece of road brings: a question, unless one is open, or answered and the fork still
    // ahead.
    enum class Answer { Wanted, Open, Given };

    Task<> ClickRole();
    void ChangeLane(bool toRight);
    Task<> Guide(Ptr<Node> place, std::string voice, Seconds pause); // again and again
    void StopGuide();

    void OnTouch(Ptr<TouchBox> thing);
    void EnterRoad(Ptr<Runner_Chunk1> road);
    void TakeStar();
    Task<> Bump(bool isWet);

    Task<> StartAnswerQuestion();
    void SendQuestionOver(bool checkIsSuccess);
    Task<> Praise();
    void ShowProgress();
    Task<> GameOverPanel();

    Shared<GameRacingcarData> GameResData;
    Answer answer {};
    bool hasStarted = false, ShowEndRoad = false, GameIsOver = false;
    int StarNum = 0, bumps = 0;
    CancelSource guiding;
};

}
