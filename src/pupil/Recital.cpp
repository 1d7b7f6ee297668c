#include "pupil/Recital.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/host/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Pointer.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/SimpleBaseLogic.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/matching/DragUI.h"
#include "questions/matching/HandInButton.h"
#include "screens/stack/UIBaseManager.h"
#include "screens/stack/UIHelp.h"

#include <iostream>

namespace QuillbayTemplate {

static void Say(const std::string& line) { std::cout << line << std::endl; }

static std::string Pictures() { return Files::Folder(Folders::App()) + "/pictures"; }

static std::string Save(const Pixels& picture, const std::string& name)
{
    const std::string file = Format("{0}/{1}.png", Pictures(), name);
    return Files::CreateFolder(Pictures()) && SavePng(picture, file) ? file : "no picture";
}

static bool IsOpen(const std::string& uiName)
{
    const Ptr<UIBaseManager> screens = UIBaseManager::Instance();
    return screens && !screens->Stack().empty() && screens->Stack().back()->uiName == uiName;
}

Recital::Recital()
{
    KiteEventManager::Instance().RegisterEventMessage(KiteEventName::OpenCommonUI, Bind(this, &Recital::OnOpened));
}

void Recital::OnOpened(EventParams opened)
{
    if (const auto panel = opened.As<OpenStarUIParams>())
        TellStars(panel->Num);
}

Task<> Recital::TellStars(int number)
{
    co_await Delay(0.9s); // all are there, and none has begun to fade
    std::string earned;
    for (int i = 0; i < number; ++i)
        earned += "★";
    Say(Format("   {0} {1}", earned, co_await TakePicture(ToText(questions) + "-stars")));
    starsCame = true;
}

// A line for each entry that nobody could play. What is missing inside an entry, or in an evaluation, whose lists are
// many, is only in the log.
static std::string LeftOut()
{
    if (Launch().courseType == CourseType::Evaluation)
        return {};
    const List<Shared<QuillAIBase>>& entries = LogicMng::Instance()->AiContainerData()->WorkList;
    std::string lines;
    for (size_t i = 0; i < entries.size(); ++i) {
        const Shared<DataBase> data = entries[i] ? entries[i]->Data : nullptr;
        if (data && data->LogicBase)
            continue;
        const Shared<DataSimple> question = data ? data->GetSimpleData(0) : nullptr;
        lines += Format("\n   entry {0} of the lesson: {1}", i + 1, question ? question->Question : "");
    }
    return lines;
}

Task<> Recital::Play()
{
    constexpr double patience = 300; // with one question, films and songs in it, too
    Say("There is no display, so a pupil plays the lesson.");
    Files::Delete(Pictures()); // of another lesson
    pupil->isClumsy = true;
    bool goesOn = true;
    while (goesOn && !Pupil::LessonIsOver()) {
        Task<bool> step = TakeStep();
        double waited = 0;
        co_await Until([&] {
            if (!Loop::Owed::Count()) // what is fetched takes its own time, while the lesson's may run much faster
                waited += Clock::FrameTime();
            return step.IsDone() || waited > patience;
        });
        try {
            goesOn = step.IsDone() && co_await step;
        } catch (const std::exception& problem) {
            Say(Format("   {0}", problem.what()));
            goesOn = false;
        }
    }
    co_await Delay(1s);
    const bool isWhole = !LessonData::instance().HasSkippedQuestions;
    Say(!goesOn        ? "\nThe lesson does not go on."
            : !isWhole ? "\nThe lesson is over, but questions were left out: the log tells which, and why." + LeftOut()
                       : "\nThe lesson is over.");
    cameToItsEnd = goesOn && isWhole;
    Say("   " + co_await TakePicture("end"));
    Scenes::Quit();
}

// What the lesson wants next. False when it wants nothing any more, but is not over.
Task<bool> Recital::TakeStep()
{
    const auto hasFailed = [] { return IsOpen(UIName::AlertDialog); };
    co_await Until([=] { return Pupil::LessonIsOver() || Pupil::Question() || Pupil::WayOn() || hasFailed(); });
    if (Pupil::Question()) {
        co_await PlayQuestion(Pupil::Question());
    } else if (const Ptr<Node> button = Pupil::WayOn()) {
        co_await Delay(1s);
        Say("\n" + co_await TakePicture("page-" + ToText(++pages)));
        co_await pupil->Tap(button);
        co_await NextFrame();
    } else {
        co_return Pupil::LessonIsOver();
    }
    co_return true;
}

// What was handed in stands on the screen, while its logic may have begun with the next question. What is dragged is
// reported as it should lie in the end: a wrong try has no words of its own.
static std::string AnswerTo(const Ptr<QSimpleBaseUI>& question, const Ptr<SimpleBaseLogic>& logic)
{
    if (question.As<DragUI>() && !question->ThisQIsOver)
        return "";
    const auto* sheet = question && question->ThisQIsOver ? dynamic_cast<const HandsIn*>(&*question) : nullptr;
    if (!sheet)
        return logic ? logic->GetReportCommitContent() : "";
    const Own<ConfirmLogic> reader = Make<ConfirmLogic>();
    sheet->WriteDown(*reader);
    return reader->RightMsg;
}

// Every fourth question is too hard for it at first, each time a bit more.
Task<> Recital::PlayQuestion(Ptr<QSimpleBaseUI> question)
{
    const int number = ++questions, mistakes = number % 4 ? 0 : number / 4;
    Say(Format("\n{0}. {1}", number, question->SimpleData->Question));
    const Task<> seen = LookAt(question, ToText(number));
    const Ptr<SimpleBaseLogic> logic = question->SimpleLogic;
    const Shared<DataSimple> record = question->SimpleData;
    const auto isPast = [question, record] { return !question || question->SimpleData != record; }; // a page stays
    co_await Delay(1s);
    starsCame = false;
    const auto isOver = [question] { return !question || question->ThisQIsOver; };
    for (int answers = 0; !isPast() && Pupil::Question() == question; ++answers) { // else it was good enough
        co_await pupil->Answer(answers == mistakes);
        if (const std::string answer = AnswerTo(question, logic); !answer.empty())
            Say(Format("   {0}: {1}", answer, answers == mistakes && isOver() ? "right" : "wrong"));
        if (answers == mistakes) // the stars come, sometimes at once
            break;
        co_await Delay(1s);
        co_await Until([=] { return isOver() || Pupil::Question() == question || Pupil::WayOn(); });
    }
    co_await Until([&] { return seen.IsDone() && (starsCame || isPast() || Pupil::WayOn()); });
}

static bool HasTouched() { return Pointer::Fingers() > 1; } // one is the thumb that holds the tablet

// The picture shows it as the first finger finds it, for by then all is there; or, untouched, in its last second.
Task<> Recital::LookAt(Ptr<QSimpleBaseUI> question, std::string name)
{
    const Shared<DataSimple> record = question->SimpleData;
    const auto isOver = [question, record] { // a game may also end by itself
        return !question || question->ThisQIsOver || question->SimpleData != record || Pupil::WayOn();
    };
    Pixels seen;
    bool isTouched = false;
    for (double next = 0; !isTouched && !isOver(); next = Clock::Time() + 1) {
        co_await Until([&] { return HasTouched() || isOver() || Clock::Time() > next; });
        isTouched = HasTouched();
        co_await EndOfFrame();
        if (!isOver())
            seen = Window::Capture();
    }
    Say("   " + Save(seen, name));
}

Task<std::string> Recital::TakePicture(std::string name)
{
    co_await EndOfFrame();
    co_return Save(Window::Capture(), name);
}

}
