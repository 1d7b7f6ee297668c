#include "engine/core/Clock.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Screen.h"
#include "engine/host/DesktopHost.h"
#include "engine/host/Host.h"
#include "engine/host/Window.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "pupil/Recital.h"

using namespace engine;
using namespace QuillbayTemplate;

static const Host::Entry* lesson;
static Own<Recital> recital;
static bool wentWell = true;

static void Start(std::optional<std::string> launchParameters)
{
    Window::Create("Courseware", true);
    if (Window::IsSeen())
        return lesson->start(std::move(launchParameters));
    Clock::StepByHand(true);
    Card::drawsFrames = false;
    lesson->start(std::move(launchParameters));
    Loop::SetDisplayRate(20); // enough for pictures
    recital = Make<Recital>();
    recital->Play();
}

static void End()
{
    wentWell = LessonData::instance().CurrentStatus != ClassErrorStatus::ERR_TIP_LESSON_DATA_FAIL
        && (!recital || recital->CameToItsEnd());
    recital.Reset();
    lesson->end();
}

// The window has the shape of a reference screen, unless SCREEN asks for another one.
static void TakeShape()
{
    const char* wanted = std::getenv("SCREEN");
    Vec2 size;
    if (wanted && ParseValue(Replace(wanted, "x", ","), size) && std::min(size.x, size.y) >= 1)
        Screen::SetSize(size);
    else if (wanted)
        Log::Error(Format("SCREEN={0} is no size: write 2340x1080", wanted));
}

// A lesson in a window. Where nobody can see one, the pupil plays it, as fast as the machine can.
int main(int count, char** arguments)
{
    const Host::Entry entry(&Start, &End);
    lesson = entry.before;
    QuillDebug::tellsErrors = true;
    TakeShape();
    const int failure = RunOnDesktop(count, arguments);
    return failure || !wentWell;
}
