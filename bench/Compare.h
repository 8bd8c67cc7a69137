#pragma once

#include <benchmark/benchmark.h>

/// Measures a piece of the program beside a plain loop that does the same work, and prints one line of the table: what
/// it is, how long both keep processors busy, and how many times the plain loop's time ours may take at most (0 where
/// there is no aim).
///
///     static void ours(benchmark::State& state) { for (auto _ : state) ... }
///     static const Compare sprites("a frame of 1,000 moving sprites", 1.25, ours, plain);
class Compare {
public:
    using Loop = void(benchmark::State& state);
    Compare(const char* what, double aim, Loop* ours, Loop* plain);
};

/// A plain loop that lays a picture over the whole window, half transparent: what is compared with it is measured in
/// such layers, and needs the same number of them on every machine.
void paintLayer(benchmark::State& state);

/// Names of counters: a loop that sets one is compared by memory, or by the seconds that it has measured itself.
inline constexpr const char* kMegabytes = "MB";
inline constexpr const char* kSeconds = "s";

/// What is compared with it is measured in megabytes.
void keepMegabyte(benchmark::State& state);
