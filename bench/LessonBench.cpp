#include "Card.h"
#include "Process.h"
#include "Ratio.h"

#include "app/AppResponse.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Pattern.h"
#include "engine/graphics/Font.h"
#include "engine/host/DesktopHost.h"
#include "engine/host/Window.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Microphone.h"
#include "engine/storage/Resources.h"
#include "foundation/UIName.h"
#include "launch/LessonData.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/QuestionSimpleMgr.h"
#include "pupil/Pupil.h"
#include "questions/reading/ReadFollowBase.h"
#include "questions/reading/ReadFollowLogic.h"
#include "screens/SoundManager.h"
#include "screens/stack/UIBaseManager.h"
#include "startup/ContentServer.h"
#include "startup/SDKManager.h"

#include <ctime>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <thread>
#include <unistd.h>

namespace QuillbayTemplate {
namespace {

constexpr int choosingPictures = 11, simpleQuestions = 31, readingAloud = 41; // lessons

void StartLesson(int number, PlayerScenes::Scene scene = PlayerScenes::PackagedLesson)
{
    LessonData::instance().AppParams.serialNumber = number;
    Log::ToTerminal(false);
    Clock::StepByHand(true);
    Window::Open("lesson", false);
    PlayerScenes::SetList();
    Scenes::Load(scene);
}

template<class F>
void PlayUntil(F condition)
{
    for (int frames = 0; !condition(); ++frames) {
        if (frames > 10000)
            throw std::runtime_error("the lesson does not go on");
        Loop::StepFrame(1.0 / 20);
    }
}

void PlayUntilTheFirstQuestion()
{
    PlayUntil([] {
        const List<Ptr<BaseUI>>& open = UIBaseManager::Instance()->Stack();
        return Pupil::WayOn() || (!open.empty() && open.back()->IsQuestion()); // a page may lead to it
    });
}

const std::filesystem::path result = std::filesystem::temp_directory_path() / "courseware-result";
constexpr const char* lessonToPlay = "LESSON";

double ResultOf(const std::string& task) // which writes it into that file
{
    Process::Time(task);
    double figure = 1e9;
    std::ifstream(result) >> figure;
    std::filesystem::remove(result);
    return figure;
}

// ---- The program's first picture, beside a window that shows none

double Megabytes() // that only this process has
{
    std::ifstream sums("/proc/self/smaps_rollup");
    double kilobytes = 0;
    for (std::string word; word != "Private_Dirty:" && sums >> word;) { }
    sums >> kilobytes;
    return kilobytes / 1024;
}

const Process::Task bareWindow("bare-window", [] {
    Log::ToTerminal(false);
    Window::Open("bare", true);
    Font::For("苹果")->Advance(U'苹', 44);
    Font::For("apple")->Advance(U'a', 44);
    Window::Draw();
    WaitForTheCard();
    std::ofstream(result) << Megabytes();
});

void RunProgram(void (*inEachFrame)())
{
    Log::ToTerminal(false);
    const Loop::Join joined(Loop::Phase::Draw, inEachFrame);
    std::string parameters = Format("{\"serialNumber\": {0}}", std::getenv(lessonToPlay));
    char* arguments[] = { nullptr, parameters.data() };
    RunOnDesktop(2, arguments);
}

// In its middle: a button at its edge is no lesson yet.
bool HasPicture() { return Window::DrawCalls() && Window::Capture({ 960, 540, 1, 1 }).data[1]; }

const Process::Task firstPicture("first-picture", [] {
    RunProgram([] {
        if (HasPicture())
            _exit(0);
    });
});

const Process::Task firstScreen("first-screen", [] {
    RunProgram([] {
        static double shown = 0;
        if (HasPicture() && !shown)
            shown = Clock::RealTime();
        if (!shown || Clock::RealTime() < shown + 2)
            return;
        std::ofstream(result) << Megabytes();
        _exit(0);
    });
});

void FromTheWindowToTheFirstPicture(benchmark::State& state)
{
    setenv(lessonToPlay, std::to_string(state.range()).c_str(), 1);
    Report(state, Ratio([] { Process::Time("first-picture"); }, [] { Process::Time("bare-window"); }, 7), 2);
}
BENCHMARK_FIGURE(FromTheWindowToTheFirstPicture)->Arg(1)->Arg(choosingPictures);

void MegabytesOfTheFirstScreen(benchmark::State& state)
{
    setenv(lessonToPlay, std::to_string(state.range()).c_str(), 1);
    Report(state, ResultOf("first-screen") - ResultOf("bare-window"), 65);
}
BENCHMARK_FIGURE(MegabytesOfTheFirstScreen)->Arg(1)->Arg(choosingPictures);

// ---- The first question of a lesson that was downloaded before

const Process::Task start("first-question", [] {
    StartLesson(1);
    PlayUntilTheFirstQuestion();
    Loop::RunFrame(1.0 / 20); // it is seen
    WaitForTheCard();
});

constexpr const char* servedPlayer = "SERVED_PLAYER"; // the folder of a player whose settings lead to a server of ours

const Process::Task stored("stored-question", [] {
    const std::string place = std::getenv(servedPlayer);
    Folders::Set(place + "/data", place + "/cache", place + "/courseware");
    Scenes::Create("host")->Add<AppResponse>()->RecesiveAppMsg(ContentServer::launch);
    Card::drawsFrames = false; // while the server answers
    StartLesson(700, PlayerScenes::SdkLesson);
    PlayUntilTheFirstQuestion();
    Card::drawsFrames = true;
    Loop::RunFrame(1.0 / 20);
    WaitForTheCard();
});

void AStoredLessonStartsLikeAPackagedOne(benchmark::State& state)
{
    ContentServer server;
    server.SetFile("Lesson700Config.txt", Files::ReadText(Folders::Assets() + "/Configs/Lesson1Config.txt"));
    const std::filesystem::path place = std::filesystem::temp_directory_path() / ("served-" + ToText(getpid()));
    server.Install(place);
    setenv(servedPlayer, place.c_str(), 1);
    const double ratio = Ratio([] { Process::Time("stored-question"); }, [] { Process::Time("first-question"); }, 7);
    std::filesystem::remove_all(place);
    Report(state, ratio, 1.5);
}
BENCHMARK_FIGURE(AStoredLessonStartsLikeAPackagedOne);

// ---- How smoothly it moves

Task<> PlayToTheEnd(Ptr<Pupil> pupil)
{
    while (co_await Until([] { return Pupil::LessonIsOver() || Pupil::Question() || Pupil::WayOn(); }),
        !Pupil::LessonIsOver()) {
        if (const Ptr<Node> button = Pupil::WayOn())
            co_await pupil->Tap(button);
        else
            co_await pupil->Answer(true);
    }
    co_await Delay(2s);
}

// The longest frame from the first question to the end screen, in terms of one in which something moves.
const Process::Task smoothness("smoothness", [] {
    StartLesson(std::stoi(std::getenv(lessonToPlay)));
    PrepareTheCard();
    PlayUntilTheFirstQuestion();
    const Own<Pupil> pupil = Make<Pupil>();
    const Task<> play = PlayToTheEnd(pupil);
    struct Frame {
        double took, at;
        std::string screen;
    };
    std::vector<Frame> moving; // where nothing does, nobody sees how long it takes
    WaitForTheCard();
    for (auto start = std::chrono::steady_clock::now(); !play.IsDone();) {
        Loop::RunFrame(1 / 30.);
        WaitForTheCard();
        const Seconds took = std::chrono::steady_clock::now() - start;
        const List<Ptr<BaseUI>>& open = UIBaseManager::Instance()->Stack();
        if (Window::DrawCalls())
            moving.push_back({ took.count(), Clock::Time(), open.empty() ? "" : open.back()->uiName });
        constexpr auto least = 5ms; // the other threads have their time, too
        std::this_thread::sleep_until(start + least);
        start = std::chrono::steady_clock::now();
    }
    std::ranges::sort(moving, {}, &Frame::took);
    const Frame& longest = moving.back();
    std::cerr << Format("the longest frame: {0} ms, at {1} s, {2}\n", PrintFixed(longest.took * 1000, 1),
        PrintFixed(longest.at, 1), longest.screen);
    std::ofstream(result) << longest.took / moving[moving.size() / 2].took;
});

void TheLongestFrameOfALesson(benchmark::State& state)
{
    constexpr double limit = 3;
    setenv(lessonToPlay, std::to_string(state.range()).c_str(), 1);
    double best = 1e9;
    for (int tries = 0; tries < 3 && best > limit; ++tries) { // what else the machine does can only add to a frame
        best = std::min(best, ResultOf("smoothness"));
    }
    Report(state, best, limit);
}
BENCHMARK_FIGURE(TheLongestFrameOfALesson)->Apply([](benchmark::internal::Benchmark* all) {
    for (const std::string& file : Files::FilesIn(Folders::Assets() + "/Configs")) {
        static const Pattern lesson("Lesson(\\d+)Config");
        if (const auto found = lesson.Find(file))
            all->Arg(std::stoi(found->groups[1]));
    }
});

// What a question takes that nobody touches: nothing is drawn, and the processor rests.
Task<> QuitAfter(Seconds time)
{
    co_await Delay(time);
    Loop::Quit();
}
void RunFor(Seconds time)
{
    QuitAfter(time);
    Loop::Run();
}

const Process::Task stillScreen("still", [] {
    StartLesson(choosingPictures);
    PlayUntilTheFirstQuestion();
    int still = 0; // frames, since the question was said
    PlayUntil([&still] { return (still = Window::DrawCalls() ? 0 : still + 1) > 60; });
    Clock::StepByHand(false);
    RunFor(1s); // the next question's background comes meanwhile
    constexpr Seconds time = 3s;
    const std::clock_t before = std::clock();
    RunFor(time);
    std::ofstream(result) << double(std::clock() - before) / CLOCKS_PER_SEC / time.count();
});

void TheProcessorWhileNothingMoves(benchmark::State& state) { Report(state, ResultOf("still"), 0.02); }
BENCHMARK_FIGURE(TheProcessorWhileNothingMoves);

// Frames while the pupil reads aloud, with a microphone and without one. All else is the same.
const Process::Task reading("reading", [] {
    StartLesson(readingAloud);
    PlayUntilTheFirstQuestion();
    const auto screen = UIBaseManager::Instance()->Stack().back().As<ReadFollowBase>();
    const auto isQuiet = [&] { return screen->IsCanTouchAudioOrMic && !SoundManager::Instance().HasUseAudio(); };
    const Own<AudioClip> voice = Make<AudioClip>("voice", 16000, 1, 16000);
    std::vector<double> frames[2];
    Card::drawsFrames = false; // only one of the two has anything new to show
    for (int round = 0; round < 10; ++round) {
        const bool hears = round % 2;
        Microphone::Hear(hears ? Ptr<AudioClip>(voice) : nullptr);
        PlayUntil(isQuiet);
        screen->StartRecord();
        for (int frame = 0; frame < 100; ++frame) {
            const auto start = std::chrono::steady_clock::now();
            Loop::RunFrame(1 / 60.);
            Window::Draw();
            WaitForTheCard();
            frames[hears].push_back(Seconds(std::chrono::steady_clock::now() - start).count());
        }
        screen->ReadFollowLogic->StopRecord(false);
        screen->StopCheckMuilt();
        screen->OpenMicroIphone(false);
    }
    const auto median = [](std::vector<double>& times) {
        std::nth_element(times.begin(), times.begin() + times.size() / 2, times.end());
        return times[times.size() / 2];
    };
    std::ofstream(result) << median(frames[true]) / median(frames[false]);
});

void AFrameWhileRecording(benchmark::State& state) { Report(state, ResultOf("reading"), 1.2); }
BENCHMARK_FIGURE(AFrameWhileRecording);

// ---- The lesson a hundred times

// Whatever a play could leave behind.
std::string Left()
{
    return Format("{0} objects, {1} waits, {2} tweens, {3} textures on the card", Object::Count(), Wait::Count(),
        Tween::Count(), Card::Textures());
}

const Process::Task hundredPlays("hundred-plays", [] {
    StartLesson(simpleQuestions);
    Card::drawsFrames = false;
    const Own<Pupil> pupil = Make<Pupil>();
    const auto isOver = [] {
        const List<Ptr<BaseUI>>& open = UIBaseManager::Instance()->Stack();
        return !open.empty() && open.back()->uiName == UIName::GameOverUI;
    };
    std::string atFirst; // once all that is kept is there
    for (int play = 1; play <= 100; ++play) {
        while (PlayUntil([&] { return isOver() || Pupil::Question(); }), !isOver()) {
            pupil->Answer(true);
            PlayUntil([] { return !Pupil::Question(); });
        }
        for (int frame = 0; frame < 200; ++frame)
            Loop::RunFrame(1.0 / 20);
        Window::Draw();
        if (play == 5)
            atFirst = Left();
        if (play == 100 && Left() != atFirst) {
            std::cerr << "after 5 plays: " << atFirst << "\nafter 100 plays: " << Left() << std::endl;
            _exit(1);
        }
        pupil->Tap(UIBaseManager::Instance()->Stack().back()->GetNode().Find("Replay"));
        PlayUntil([&] { return !isOver(); });
    }
});

void HundredPlaysLeaveNothingBehind(benchmark::State& state)
{
    Report(state, Process::Time("hundred-plays") > 0 ? 0 : 1, 0);
}
BENCHMARK_FIGURE(HundredPlaysLeaveNothingBehind);

}
}
