#include "engine/core/Log.h"

#include <cstdio>
#include <cstdlib>
#include <execinfo.h>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

namespace engine::Log {

static std::mutex mutex;
static std::map<int, std::shared_ptr<Listener>> listeners;
static int nextListener = 1;
static bool terminal = true;
static thread_local bool listening = false;

Callers::Callers() : count(backtrace(frames, int(std::size(frames)))) { }

std::string Callers::Names() const
{
    const std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(frames, count), &std::free);
    std::string all;
    for (int i = 2; names && i < count; ++i)
        all.append(names.get()[i]).append("\n");
    return all;
}

void Write(LogLevel level, std::string_view text) { (Decide ? Decide : &Print)(level, text); }

void Print(LogLevel level, std::string_view text)
{
    std::vector<std::shared_ptr<Listener>> called;
    {
        const std::lock_guard lock(mutex);
        if (terminal) {
            std::FILE* stream = level == LogLevel::Information ? stdout : stderr;
            std::fprintf(stream, "%.*s\n", int(text.size()), text.data());
            std::fflush(stream);
        }
        if (listening)
            return;
        for (const auto& [number, listener] : listeners)
            called.push_back(listener);
    }
    if (called.empty())
        return;
    listening = true;
    const std::string line(text);
    const Callers callers;
    for (const auto& listener : called) {
        try {
            (*listener)(line, callers, level);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "log listener: %s\n", error.what());
        }
    }
    listening = false;
}

int Listen(Listener listener)
{
    const std::lock_guard lock(mutex);
    listeners[nextListener] = std::make_shared<Listener>(std::move(listener));
    return nextListener++;
}

void StopListening(int number)
{
    const std::lock_guard lock(mutex);
    listeners.erase(number);
}

void ToTerminal(bool on)
{
    const std::lock_guard lock(mutex);
    terminal = on;
}

}
