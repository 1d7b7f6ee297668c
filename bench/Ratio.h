#pragma once
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

// Machines differ and are noisy, so speed is measured as a ratio of two things that run in turns. Both are called once
// before the clock starts.
template<class A, class B>
double Ratio(A measured, B yardstick, int rounds = 15)
{
    const auto time = [](auto& run) {
        const auto start = std::chrono::steady_clock::now();
        run();
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    };
    measured();
    yardstick();
    std::vector<double> ratios;
    for (int i = 0; i < rounds; ++i) {
        const double a = time(measured), b = time(yardstick);
        ratios.push_back(a / b);
    }
    std::nth_element(ratios.begin(), ratios.begin() + rounds / 2, ratios.end());
    return ratios[rounds / 2];
}

// Shows a figure beside its limit; beyond it the benchmark counts as failed.
inline void Report(benchmark::State& state, double value, double limit)
{
    for (auto _ : state) { }
    state.counters["value"] = value;
    state.counters["limit"] = limit;
    if (value > limit)
        state.SkipWithError((std::to_string(value) + " is beyond its limit, " + std::to_string(limit)).c_str());
}
#define BENCHMARK_FIGURE(name) BENCHMARK(name)->Iterations(1)
