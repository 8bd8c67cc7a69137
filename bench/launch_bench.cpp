// How long the client takes from the start of its process to the first frame of the logo, beside what nothing can spare
// it: a window with one picture, a Java machine whose program does nothing, and loading the client's library.
#include <chrono>
#include <filesystem>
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

/// It works in a process of its own.
double start(benchmark::State& state, const Words& words) {
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    const Program program(words);
    if (!program.shows()) state.SkipWithError((words.front() + " ended before it showed anything").c_str());
    return std::chrono::duration<double>(Clock::now() - start).count();
}

void startClient(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = start(state, client());
}
void startParts(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        state.counters[kSeconds] =
            start(state, bareWindow()) + start(state, {EMPTY_PROGRAM}) + start(state, {LOADED_LIBRARY, LIBRARY});
    }
}

template <Words (*words)()>
void keep(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        const Program program(words());
        state.counters[kMegabytes] = program.getMegabytes();
    }
}

const Compare kTime("from the start to the logo", 1.25, startClient, startParts);
const Compare kMemory("the memory then, beside a bare window's", 2, keep<client>, keep<bareWindow>);

}  // namespace
