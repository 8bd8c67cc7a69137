// How long the client takes from the start of its process to the first frame of the logo, beside what nothing can spare
// it: a window with one picture, a Java machine whose program does nothing, and loading the client's library.
#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <filesystem>
#include <limits>
#include <string>
#include <vector>

#include "bench/Compare.h"
#include "bench/Program.h"

namespace {

using Words = std::vector<std::string>;

const std::filesystem::path kFolder = std::filesystem::temp_directory_path() / "launch_bench";

Words client() {
    return {CLIENT, kFolder / "data", "768", "1024", kFolder};
}

/// Until it shows something, in seconds by the clock, as the player waits; endless when it ends before.
double start(const Words& words) {
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    const Program program(words);
    if (!program.shows()) return std::numeric_limits<double>::infinity();
    return std::chrono::duration<double>(Clock::now() - start).count();
}

struct Seconds {
    double client = 0;
    double parts = 0;
};

/// Whatever else the machine does makes starts later. So they take turns, and the soonest of each counts; the first
/// ones read the files for the others.
Seconds startAll() {
    constexpr int kRounds = 25;
    const std::array<Words, 4> programs{client(), bareWindow(), {EMPTY_PROGRAM}, {LOADED_LIBRARY, LIBRARY}};
    std::array<double, programs.size()> soonest;
    soonest.fill(std::numeric_limits<double>::infinity());
    for (int round = 0; round < kRounds; ++round) {
        for (size_t i = 0; i < programs.size(); ++i) soonest[i] = std::min(soonest[i], start(programs[i]));
    }
    return {soonest[0], soonest[1] + soonest[2] + soonest[3]};
}

const Seconds& getSeconds() {
    static const Seconds seconds = startAll();
    return seconds;
}

template <double Seconds::*which>
void launch(benchmark::State& state) {
    const Seconds& seconds = getSeconds();
    if (!std::isfinite(seconds.*which)) state.SkipWithError("A program ended before it showed anything");
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = seconds.*which;
}

template <Words (*words)()>
void keep(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        const Program program(words());
        state.counters[kMegabytes] = program.getMegabytes();
    }
}

const Compare kTime("from the start to the logo", 1.25, launch<&Seconds::client>, launch<&Seconds::parts>);
const Compare kMemory("the memory then, beside a bare window's", 2, keep<client>, keep<bareWindow>);

}  // namespace
