#include "Process.h"

#include <benchmark/benchmark.h>

int main(int count, char** arguments)
{
    if (count > 2 && std::string(arguments[1]) == "--task")
        return Process::RunTask(arguments[2]);
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments))
        return 1;
    benchmark::RunSpecifiedBenchmarks();
}
