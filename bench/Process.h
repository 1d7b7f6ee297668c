#pragma once
#include <functional>
#include <string>

// What has to be measured from its very beginning runs in a process of its own: this program again, for one task.
namespace Process {

struct Task {
    Task(const std::string& name, std::function<void()> run);
};
int RunTask(const std::string& name);
double Time(const std::string& task); // in seconds, from the start of the process to its end

}
