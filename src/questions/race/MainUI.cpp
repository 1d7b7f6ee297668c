/*
 * Moves three runners across the canvas while the track scrolls behind them, and returns their
 * numbers with the winner's first. After SetUp and the count-in, Race asks and scores each
 * question and turns it into steps forward, until the sprint at the end. Meanwhile EveryFrame adds
 * PaoDaospeed to way by itself and places strips, start line and ribbon from it; the final steps
 * wait for way to come far enough. SetUp resets this shared state and needs GameRunUi, runData and
 * Logic, so Race stores these first.
 */
#include "questions/race/MainUI.h"

#include "data/GameDataContainer.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/ui/Image.h"
#include "lesson/OptionCard.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/GameSecondBaseUI.h"
#include "questions/games/QuestionPanelUI.h"
#include "questions/games/RaceQuestionUI.h"
#include "questions/games/RunBgMove.h"
#include "questions/race/RunReadFollowUI.h"
#include "reporting/DotReport.h"
#include "screens/animation/CountIn.h"

namespace QuillbayTemplate {

FIELDS(MainUI, Component, Runner, playerParent, Arrows, Ring, LeftPos, RightPos, MiddlePos, strips, Qipaoxian, caidai,
    ribbon, QuestionPanel, DownTime, runSingleUI, runReadFollowUI)

static constexpr float trackSpeed = 500, sprintSpeed = 700, slowing = 250; // a second, and a second faster or slower

static std::string SoundFrom(const List<std::string>& sounds) { return sounds.empty() ? "" : AnyOf(sounds); }

const CancelToken& MainUI::Ct() const { return GameRunUi->Ct(); }

Task<List<int>> MainUI::Race(Ptr<GameSecondBaseUI> screen, Shared<GameRunData> data, int id)
{
    GameRunUi = screen;
    runData = data;
    Logic = screen->GameLogic;
    SetUp(id);
    co_await GameRunUi->PlayAudio(Data().StartAudioName);
    // Ends the time in which OnPointerDown may stop the sound, so later taps don't cut off other
    // words.
    Arrows->SetShown(false);
    co_await CountDown();
    co_await RunIn();
    for (Shared<DataGameQuestion> question = Logic->FindQuestion(); question;) {
        const int index = Logic->Series()->NowIndex;
        const bool isRight = co_await Ask(question);
        DotReport::Instance().ReportData(ReportType::gamePlaying, index);
        Logic->QuestionOverOne(isRight);
        Logic->AddScore(isRight ? 200 : 0);
        co_await Advance(isRight ? AfterRightAnswer() : AfterWrongAnswer());
        if (!isRight && runSingleUI->GetNode().IsShown()) {
            runSingleUI->ShowAnswer();
            co_await engine::Delay(1s, Ct());
        }
        if (runSingleUI->GetNode().IsShown())
            co_await runSingleUI->Leave();
        // Looked up before the runners are shifted back: after the last question there is neither
        // this shift nor the pause, as Finish does its own.
        question = Logic->FindQuestion();
        if (!question)
            break;
        co_await RightFrontier();
        co_await engine::Delay(2s, Ct());
    }
    co_await Finish();
    co_return rankingList;
}

// ---- The start

void MainUI::SetUp(int id)
{
    // After an earlier race the signs hang below its runner and would be destroyed along with
    // playerParent's children, so they are taken out first.
    for (const Ptr<Node>& sign : { Arrows, Ring }) // of the pupil's runner, which goes
        sign->SetParent(&GetNode());
    playerParent->DestroyChildren();
    _runPlayersList.clear();
    randomPlayer.clear();
    rankingList.clear();
    successPlayer = lastOther = nullptr;
    for (int i = 0; i < 3; ++i) {
        const Ptr<Node> made = Runner->Clone(playerParent.Get());
        const Ptr<RunPlayer> runner = made->Get<RunPlayer>();
        InitRunner(*runner, Data().ResourcesListData, i, i, RunnerStands::OnTrack, GameRunUi);
        runner->MountBonePoint(MountType::Nothing);
        runner->ID = i;
        // Three lanes, 100 apart: y is 0, -100 and -200. The slant of 150, 0 and -150 sits on the
        // child, so the runners' own nodes share x = 0.
        made->SetLocalPosition({ 0, -100.f * float(i) });
        made->Child(0)->SetLocalPosition({ 150.f * float(1 - i), 0 });
        _runPlayersList.push_back(runner);
        if (i != id)
            randomPlayer.push_back(runner);
    }
    ChoosePlayer = _runPlayersList[id];
    Arrows->SetParent(ChoosePlayer->GetNode().Child(0).Get());
    Arrows->SetLocalPosition({ 0, 300 });
    Arrows->SetShown(true);
    Ring->SetParent(ChoosePlayer->GetNode().Child(0).Get());
    Ring->SetLocalPosition({});
    Ring->MoveToBack();

    // At least 1 keeps the division valid; at most 10 keeps a step at a tenth of the track or
    // more. With marks 1000 apart, 5 questions give steps of 200, and 20 give 100, not 50.
    const int questions = std::clamp(Logic->CurrentData->GetQNum(), 1, 10);
    distance = std::abs(LeftPos->LocalPosition().x - RightPos->LocalPosition().x) / float(questions);
    PaoDaospeed = way = 0;
    PlayerSpeed = 200;
    slowsDown = false;
    // Far beyond the 1600 within which EveryFrame shows a thing, so the ribbon stays hidden until
    // Finish gives it a place.
    ribbonPlace = 1e6f;
    ribbon->Init(Data().TerminusSpine, GameRunUi);
    ribbon->PlayStartAni();
    runSingleUI->GetNode().SetShown(false);
    runReadFollowUI->GetNode().SetShown(false);
    runSingleUI->pictures = { ResourcesConstants::RunOptionsBg, Data().optionsRightBG, Data().optionsErrorBG,
        Data().optionsRight, Data().optionsError };
    GameRunUi->Dress(Arrows->Get<Image>(), Data().arrowImgName);
    GameRunUi->Dress(Qipaoxian->Get<Image>(), Data().qipaoxianName);
    QuestionPanel->GetNode().SetShown(false);
    DownTime->GetNode().SetShown(false);
    for (const Ptr<QuestionPanelUI>& panel :
        { QuestionPanel, runSingleUI->QuestionPanel, runReadFollowUI->QuestionPanel })
        GameRunUi->Dress(panel->Get<Image>(), Data().WoodlmgHeadName);
}

// A first tap ends what is told before the race.
void MainUI::OnPointerDown(const PointerEvent&)
{
    if (Arrows->IsShown())
        GameRunUi->StopSoundPlay();
}

// The track, the line and the ribbon are all where the same way has taken them, whatever the frame rate.
void MainUI::EveryFrame()
{
    const float time = float(Clock::FrameTime());
    // Held at 0, for which Sprint waits; below it the track would run backwards. From 700, at 250
    // a second, it stands after 2.8 seconds and about 980 units.
    if (slowsDown)
        PaoDaospeed = std::max(0.f, PaoDaospeed - slowing * time);
    way += PaoDaospeed * time;
    for (const Ptr<RunBgMove>& strip : strips)
        strip->Show(way);
    for (const auto& [node, place] : { std::pair(Qipaoxian, 130.f), { caidai, ribbonPlace } }) {
        const float x = place - way;
        node->SetLocalPosition({ x, node->LocalPosition().y });
        node->SetShown(std::abs(x) < 1600);
    }
}

Task<> MainUI::MoveAll(std::function<float(float)> where)
{
    std::vector<Task<>> ways;
    for (const Ptr<RunPlayer>& runner : _runPlayersList)
        ways.push_back(runner->RunTo(where(runner->Place()), PlayerSpeed, Ct()));
    co_await All(std::move(ways));
}

Task<> MainUI::CountDown()
{
    co_await engine::Delay(1s, Ct());
    co_await QuestionPanel->QuestionPanelDown(Ct());
    GameRunUi->PlayAudio(Data().DownTimeAudio);
    co_await DownTime->Play(Ct());
    QuestionPanel->GetNode().SetShown(false);
}

Task<> MainUI::RunIn()
{
    PaoDaospeed = trackSpeed;
    for (const Ptr<RunPlayer>& runner : _runPlayersList)
        runner->PlayRun();
    co_await MoveAll([left = LeftPos->LocalPosition().x](float) { return left; });
}

// ---- Questions

Task<bool> MainUI::Ask(Shared<DataGameQuestion> question)
{
    if (question->QType != "1")
        co_return co_await runReadFollowUI->Ask(question, Logic, SoundFrom(Data().WinAudioName));
    GameRunUi->PlayUISound(Data().ShowQuestionPanelAudio);
    const Ptr<OptionCard> card = co_await runSingleUI->Ask(question, Logic);
    const bool isRight = card->OptionData->IsAnswer;
    runSingleUI->ShowResult(card);
    co_await TellResult(isRight);
    co_return isRight;
}

Task<> MainUI::TellResult(bool isRight)
{
    if (isRight)
        co_await GameRunUi->PlaySuccessSound();
    else if (Data().ErrorAudio.empty())
        co_await GameRunUi->PlayErrorSound();
    else
        co_await GameRunUi->PlayUISound(Data().ErrorAudio);
    // The sound before this one is waited for, this one isn't: the runners set off without waiting
    // for its end.
    GameRunUi->PlayUISound(SoundFrom(isRight ? Data().WinAudioName : Data().ErroeAudioName));
}

// With lastOther null or the second, the first is chosen, so a reset gives first, second, first.
// Needs both entries of randomPlayer, which SetUp fills when id is 0 to 2.
Ptr<RunPlayer> MainUI::OtherInTurn() { return lastOther = randomPlayer[lastOther == randomPlayer[0] ? 1 : 0]; }

// Two times in five, another one keeps up with the pupil's.
MainUI::Runners MainUI::AfterRightAnswer()
{
    if (RandomNumber(1, 5) <= 3)
        return { ChoosePlayer };
    return { ChoosePlayer, OtherInTurn() };
}

// The others get ahead, but not too far.
MainUI::Runners MainUI::AfterWrongAnswer()
{
    // Three steps ahead of the pupil's, less 10, so that small errors in a place don't matter.
    // With steps of 100 and the pupil's at 0 the limit is 290: one at 200 may still go, one at 300
    // counts as far. If both are far, one goes all the same.
    const float far = ChoosePlayer->Place() + 3 * distance - 10;
    const Ptr<RunPlayer> first = randomPlayer[0], second = randomPlayer[1];
    const bool firstIsFar = first->Place() >= far, secondIsFar = second->Place() >= far;
    if (firstIsFar && secondIsFar)
        return { OtherInTurn() };
    if (firstIsFar || secondIsFar)
        return { firstIsFar ? second : first };
    const int chance = RandomNumber(0, 2);
    if (chance == 2)
        return { first, second };
    // After this draw OtherInTurn begins again with the first.
    lastOther = nullptr;
    return { chance ? second : first };
}

Task<> MainUI::Advance(Runners runners)
{
    std::vector<Task<>> ways;
    for (const Ptr<RunPlayer>& runner : _runPlayersList) {
        // Who isn't named keeps its place while the others go one step; all take up running again
        // when the last has arrived.
        if (!runners.Contains(runner)) {
            runner->PlayFailure();
            continue;
        }
        runner->PlayRighr();
        ways.push_back(runner->RunTo(runner->Place() + distance, PlayerSpeed, Ct()));
    }
    co_await All(std::move(ways));
    for (const Ptr<RunPlayer>& runner : _runPlayersList)
        runner->PlayRun();
}

Task<> MainUI::RightFrontier()
{
    const float left = LeftPos->LocalPosition().x, right = RightPos->LocalPosition().x;
    float shift = 0;
    for (const Ptr<RunPlayer>& runner : _runPlayersList) {
        if (runner->Place() >= right)
            shift = runner->Place() - MiddlePos->LocalPosition().x;
    }
    // With marks at -600, 0 and 600, a runner at 620 gives a shift of 620: it lands at 0, one at
    // 300 lands at -320, and one at -500 is held at -600. The shift stays 0 while nobody has
    // reached the right mark.
    if (shift)
        co_await MoveAll([left, shift](float place) { return std::max(place - shift, left); });
}

// ---- The finish

Ptr<RunPlayer> MainUI::Winner() const
{
    Ptr<RunPlayer> best = ChoosePlayer; // also of those who are equal
    for (const Ptr<RunPlayer>& runner : _runPlayersList) {
        // Strictly greater, so the pupil's keeps a tie for the lead; if two others tie ahead of
        // it, the earlier in the list wins.
        if (runner->PosIndex > best->PosIndex)
            best = runner;
    }
    return best;
}

Task<> MainUI::Finish()
{
    successPlayer = Winner();
    // Entered before the sprint, so the winner stands first in whatever order the runs end; Sprint
    // then adds the others as they arrive.
    rankingList = { successPlayer->ID };
    PlayerSpeed = 400;
    const float middle = MiddlePos->LocalPosition().x, ahead = successPlayer->Place() - middle;
    if (ahead > 0) // nobody falls so far behind that it is out of sight
        co_await MoveAll(
            [ahead, left = LeftPos->LocalPosition().x](float place) { return std::max(place - ahead, left); });

    // Out of sight at first. With the middle at 0 it comes into view at 1600, and the wait ends
    // near 400, after some 2669 units or 5.3 seconds at 500 a second.
    ribbonPlace = way + 3069;
    co_await engine::Until([this, middle] { return ribbonPlace - way <= middle + 400; }, Ct());
    PaoDaospeed = sprintSpeed;
    slowsDown = true;
    // The ribbon's canvas position now. The track goes on sliding it left, but the targets made
    // from this stay: about middle + 600 for the winner and middle + 200 for the others.
    const float goal = ribbonPlace - way;
    std::vector<Task<>> sprints;
    for (const Ptr<RunPlayer>& runner : _runPlayersList)
        sprints.push_back(Sprint(runner, runner == successPlayer ? goal + 200 : goal - 200)); // it is seen to lead
    // Measured against the winner's place of the moment, as both move: the ribbon tears when it is
    // 60 or less ahead.
    co_await engine::Until([this] { return ribbonPlace - way <= successPlayer->Place() + 60; }, Ct());
    ribbon->PlayIdleAni(); // torn
    co_await All(std::move(sprints));
    const List<std::string>& words = Data().OverAudioName;
    if (size_t(successPlayer->ID) < words.size())
        co_await GameRunUi->PlayAudio(words[successPlayer->ID]);
    co_await engine::Delay(4s, Ct());
}

Task<> MainUI::Sprint(Ptr<RunPlayer> runner, float x)
{
    runner->PlayRightAni();
    co_await runner->RunTo(x, 300, Ct());
    if (!rankingList.Contains(runner->ID))
        rankingList.push_back(runner->ID);
    co_await engine::Until([this] { return PaoDaospeed <= 0; }, Ct()); // nobody stands while the ground still moves
    if (runner == successPlayer)
        GameRunUi->PlayUISound(Data().CheersAudioName);
    co_await (runner == successPlayer ? runner->PlayOverAni() : runner->PlayEndAni());
}

}
