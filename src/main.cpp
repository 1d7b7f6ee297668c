#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Window.h"
#include "engine/host/DesktopHost.h"
#include "engine/host/Host.h"
#include "pupil/Recital.h"

using namespace engine;
using QuillbayTemplate::Recital;

static const Host::Entry* lesson;
static Own<Recital> recital;
static bool wentWell = true;

static void Start(const std::string& launchParameters)
{
    lesson->start(launchParameters);
    if (Window::IsSeen())
        return;
    Clock::StepByHand(true);
    Loop::SetDisplayRate(20); // enough for pictures
    recital = Make<Recital>();
    recital->Play();
}

static void End()
{
    wentWell = !recital || recital->CameToItsEnd();
    recital.Reset();
    lesson->end();
}

// A lesson in a window. Where nobody can see one, the pupil plays it, as fast as the machine can.
int main(int count, char** arguments)
{
    const Host::Entry entry(&Start, &End);
    lesson = entry.before;
    const int failure = RunOnDesktop(count, arguments);
    return failure || !wentWell;
}
