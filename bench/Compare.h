#pragma once

#include <benchmark/benchmark.h>

/// Measures a piece of the program beside a plain loop that does the same work, and prints one line of the table: what
/// it is, how long both take, and how many times the plain loop's time ours may take at most (0 where there is no aim).
///
///     static void ours(benchmark::State& state) { for (auto _ : state) ... }
///     static const Compare sprites("a frame of 1,000 moving sprites", 1.25, ours, plain);
class Compare {
public:
    using Loop = void(benchmark::State& state);
    Compare(const char* what, double aim, Loop* ours, Loop* plain);
};

/// A plain loop that takes the time of a frame: what is compared with it is measured in frames.
void passFrame(benchmark::State& state);

/// Names of counters: a loop that sets one is compared by memory, or by the seconds that it has measured itself.
inline constexpr const char* kMegabytes = "MB";
inline constexpr const char* kSeconds = "s";

/// What is compared with it is measured in megabytes, or in processors that are kept busy.
void keepMegabyte(benchmark::State& state);
void useProcessor(benchmark::State& state);
