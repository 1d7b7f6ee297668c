#include "pupil/Recital.h"

#include "engine/core/Clock.h"
#include "engine/graphics/Window.h"
#include "engine/scene/Scenes.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/SimpleBaseLogic.h"
#include "screens/stack/UIBaseManager.h"
#include "screens/stack/UIHelp.h"

#include <iostream>

namespace QuillbayTemplate {

static void Say(const std::string& line) { std::cout << line << std::endl; }

static bool IsOpen(const std::string& uiName)
{
    const Ptr<UIBaseManager> screens = UIBaseManager::Instance();
    return screens && !screens->Stack().empty() && screens->Stack().back()->uiName == uiName;
}

Recital::Recital()
{
    KiteEventManager::Instance().RegisterEventMessage(KiteEventName::OpenCommonUI, Bind(this, &Recital::CountStars));
}

void Recital::CountStars(EventParams opened)
{
    if (const auto panel = opened.As<OpenStarUIParams>())
        stars = panel->Num;
}

Task<> Recital::Play()
{
    constexpr double patience = 60;
    Say("There is no display, so a pupil plays the lesson.");
    while (!cameToItsEnd) {
        const double end = Clock::Time() + patience;
        const auto isStuck = [end] { return IsOpen(UIName::AlertDialog) || Clock::Time() > end; };
        co_await Until([isStuck] { return Pupil::LessonIsOver() || Pupil::Question() || Pupil::WayOn() || isStuck(); });
        if (Pupil::Question()) {
            co_await PlayQuestion(Pupil::Question());
            continue;
        }
        if (const Ptr<Node> button = Pupil::WayOn()) {
            co_await Delay(1s);
            Say("\n" + co_await TakePicture("page-" + ToText(++pages)));
            co_await pupil->Tap(button);
            co_await NextFrame();
            continue;
        }
        cameToItsEnd = Pupil::LessonIsOver();
        co_await Delay(1s);
        Say(cameToItsEnd ? "\nThe lesson is over." : "\nThe lesson does not go on.");
        Say("   " + co_await TakePicture("end"));
        break;
    }
    Scenes::Quit();
}

// Every fourth question is too hard for it at first, each time a bit more.
Task<> Recital::PlayQuestion(Ptr<QSimpleBaseUI> question)
{
    const int number = ++questions, mistakes = number % 4 ? 0 : number / 4;
    Say(Format("\n{0}. {1}", number, question->SimpleData->Question));
    co_await Delay(1s);
    Say("   " + co_await TakePicture(ToText(number)));
    stars = 0;
    const Ptr<SimpleBaseLogic> logic = question->SimpleLogic;
    const Shared<DataSimple> record = question->SimpleData;
    for (int answers = 0; Pupil::Question() == question; ++answers) { // else it was good enough
        co_await pupil->Answer(answers == mistakes);
        if (const std::string answer = logic ? logic->GetReportCommitContent() : ""; !answer.empty())
            Say(Format("   {0}: {1}", answer, !question || question->ThisQIsOver ? "right" : "wrong"));
        if (answers == mistakes) // the stars come, sometimes at once
            break;
        co_await Delay(1s);
        co_await Until([question] { return !question || question->ThisQIsOver || Pupil::Question() == question; });
    }
    const auto isPast = [question, record] { return !question || question->SimpleData != record; }; // a page stays
    co_await Until([this, isPast] { return stars || isPast() || Pupil::WayOn(); });
    if (!stars) // it was only looked at
        co_return;
    co_await Delay(0.9s); // all are there, and none has begun to fade
    std::string earned;
    for (int i = 0; i < stars; ++i)
        earned += "★";
    Say(Format("   {0} {1}", earned, co_await TakePicture(ToText(number) + "-stars")));
}

Task<std::string> Recital::TakePicture(std::string name)
{
    const std::string file = Format("{0}/pictures/{1}.png", Files::Folder(Folders::App()), name);
    co_await EndOfFrame();
    const bool saved = Files::CreateFolder(Files::Folder(file)) && SavePng(Window::Capture(), file);
    co_return saved ? file : "no picture";
}

}
