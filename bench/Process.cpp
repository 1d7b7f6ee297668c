#include "Process.h"

#include <chrono>
#include <map>
#include <spawn.h>
#include <stdexcept>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

extern char** environ;

namespace Process {

static auto& Tasks()
{
    static std::map<std::string, std::function<void()>> tasks;
    return tasks;
}

Task::Task(const std::string& name, std::function<void()> run) { Tasks()[name] = std::move(run); }

int RunTask(const std::string& name)
{
    // A program that draws in place of a card leaves the player's other threads their processors, as a card does.
    const unsigned processors = std::max(4u, std::thread::hardware_concurrency());
    setenv("LP_NUM_THREADS", std::to_string(processors - 2).c_str(), 0);
    Tasks().at(name)();
    std::fflush(nullptr);
    _exit(0); // what the system takes back anyhow is no part of the task
}

double Time(const std::string& task)
{
    const auto start = std::chrono::steady_clock::now();
    const char* const arguments[] = { "benchmarks", "--task", task.c_str(), nullptr };
    pid_t child = 0;
    int status = 1;
    if (posix_spawn(&child, "/proc/self/exe", nullptr, nullptr, const_cast<char**>(arguments), environ) != 0
        || waitpid(child, &status, 0) != child || status != 0)
        throw std::runtime_error("the task " + task + " failed");
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

}
