#include "engine/core/Callback.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Glyphs.h"
#include "engine/host/Host.h"
#include "engine/host/Input.h"
#include "engine/host/Window.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Microphone.h"
#include "engine/storage/Resources.h"

#include <atomic>
#include <thread>

using namespace engine;

static const Host::Entry* entry;

Host::Entry::Entry(Start start, void (*end)()) : start(start), end(end), before(entry) { entry = this; }

Host::Entry::~Entry() { entry = before; }

void Host::ResetEngine()
{
    Resources::Clear();
    Font::Clear();
    GlyphSheet::Clear();
    Input::Reset();
    Microphone::Reset();
    Tween::KillEverything();
    Loop::Reset();
}

// Numbers tell a quit for this run from a late one for the last. 0 is none.
static std::atomic<int> runs, currentRun;

// ---- The end of the program, for which its host may not wait

static std::atomic<bool> programEnds;

static void EndWithProgram()
{
    if (!currentRun || !Loop::Home::IsElsewhere()) // in one of the host's answers, the player stands still
        return;
    if (programEnds.exchange(true)) // each run has asked for this
        return;
    player_quit();
    for (int i = 0; currentRun && i < 10000; ++i)
        std::this_thread::sleep_for(1ms);
}

// ---- A run

int player_run(const char* launchParameters, player_answer answer, void* host)
{
    int none = 0;
    if (!entry || !currentRun.compare_exchange_strong(none, ++runs)) {
        Log::Error(entry ? "the player runs already" : "this program holds no player");
        return 1;
    }
    int result = 0;
    const Loop::Home home;
    Files::DeleteUnfinished(Folders::Data());
    Files::DeleteUnfinished(Folders::Cache());
    Host::Connect(answer, host);
    try {
        entry->start(launchParameters ? std::optional<std::string>(launchParameters) : std::nullopt);
        // By now the display's driver is there, which has to outlive the player. The next run may load it anew.
        std::atexit(&EndWithProgram);
        if (!Loop::IsQuitting())
            Loop::Run();
        Scenes::Quit();
    } catch (...) {
        LogFailure("player");
        result = 1;
    }
    Scenes::Clear();
    try {
        entry->end();
    } catch (...) {
        LogFailure("end of the player");
        result = 1;
    }
    Host::ResetEngine();
    Window::Close();
    Host::Disconnect();
    currentRun = 0;
    if (programEnds) // before the host can end it a second time
        std::this_thread::sleep_for(2s);
    return result;
}

void player_quit()
{
    const int asked = currentRun;
    if (!asked)
        return Log::Warning("no player runs that could quit");
    Loop::Post([asked] {
        if (asked == currentRun)
            Loop::Quit();
    });
}
