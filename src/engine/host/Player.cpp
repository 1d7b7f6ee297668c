#include "engine/core/Callback.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Window.h"
#include "engine/host/Host.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Resources.h"
#include "engine/ui/Pointer.h"

using namespace engine;

static const Host::Entry* entry;

Host::Entry::Entry(void (*start)(const std::string&), void (*end)()) : start(start), end(end), before(entry)
{
    entry = this;
}

Host::Entry::~Entry() { entry = before; }

void Host::ResetEngine()
{
    Resources::Clear();
    Font::Clear();
    Pointer::Reset();
    Tween::KillEverything();
    Loop::Reset();
}

int player_run(const char* launchParameters, player_answer answer, void* host)
{
    static bool running;
    if (!entry || running) {
        Log::Error(running ? "the player runs already" : "this program holds no player");
        return 1;
    }
    running = true;
    int result = 0;
    Host::Connect(answer, host);
    try {
        entry->start(launchParameters ? launchParameters : "");
        Loop::Run();
        Scenes::Quit();
    } catch (...) {
        LogFailure("player");
        result = 1;
    }
    Scenes::Clear();
    entry->end();
    Host::ResetEngine();
    Window::Close();
    Host::Disconnect();
    running = false;
    return result;
}

void player_quit() { Loop::Post(&Loop::Quit); }
