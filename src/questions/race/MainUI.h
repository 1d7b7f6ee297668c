#pragma once
#include "engine/ui/Pointer.h"
#include "questions/race/RunData.h"
#include "questions/race/RunPlayer.h"

namespace QuillbayTemplate {

class CountIn;
class GameLogicBase;
class GameSecondBaseUI;
class QuestionPanelUI;
class RaceQuestionUI;
class RunBgMove;
class RunReadFollowUI;

// The race itself: three runners, one of them the pupil's. Each question moves some of them a step forward; after the
// last one, all sprint through a ribbon.
class MainUI final : public Component, public TakesPresses {
    HAS_FIELDS
public:
    Ptr<Node> Runner, playerParent; // the original of one; above them all
    Ptr<Node> Arrows, Ring; // show which one is the pupil's: at first, and all the time
    Ptr<Node> LeftPos, RightPos, MiddlePos; // how far they run apart, and where the winner ends
    List<Ptr<RunBgMove>> strips; // what goes by behind them
    Ptr<Node> Qipaoxian, caidai; // the start line, and the ribbon at the end: they go by with the track
    Ptr<GameFigure> ribbon;
    Ptr<QuestionPanelUI> QuestionPanel; // holds the questions, and the count-in
    Ptr<CountIn> DownTime;
    Ptr<RaceQuestionUI> runSingleUI;
    Ptr<RunReadFollowUI> runReadFollowUI;

    Task<List<int>> Race(Ptr<GameSecondBaseUI> screen, Shared<GameRunData> data, int id); // the numbers as they arrive
    void EveryFrame() override;
    void OnPointerDown(const PointerEvent&) override;

private:
    using Runners = List<Ptr<RunPlayer>>;

    void SetUp(int id);
    Task<> CountDown();
    Task<> RunIn();
    Task<bool> Ask(Shared<DataGameQuestion> question);
    Task<> TellResult(bool isRight);
    Runners AfterRightAnswer();
    Runners AfterWrongAnswer();
    Ptr<RunPlayer> OtherInTurn();
    Task<> Advance(Runners runners);
    Task<> RightFrontier(); // who comes to the edge takes all others back

    Ptr<RunPlayer> Winner() const;
    Task<> Finish();
    Task<> Sprint(Ptr<RunPlayer> runner, float x);
    Task<> MoveAll(std::function<float(float)> where); // from each place

    const CancelToken& Ct() const;
    const MainRunData& Data() const { return runData->MainRunData; }

    Ptr<GameSecondBaseUI> GameRunUi;
    Shared<GameRunData> runData;
    Ptr<GameLogicBase> Logic;
    Runners _runPlayersList, randomPlayer; // all; those that are not the pupil's
    Ptr<RunPlayer> ChoosePlayer, successPlayer;
    Ptr<RunPlayer> lastOther; // they take turns
    List<int> rankingList;
    float distance = 0; // a step
    float PaoDaospeed = 0, PlayerSpeed = 200; // in canvas units a second
    float way = 0, ribbonPlace = 0; // of the track so far; where on it the ribbon is
    bool slowsDown = false;
};

}
