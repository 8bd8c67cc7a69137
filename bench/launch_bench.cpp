// How long the client takes from the start of its process to the first frame of the logo, and the memory that it has
// then, beside a bare SDL window with one picture.
#include <chrono>
#include <filesystem>
#include <string>
#include <vector>

#include "bench/Compare.h"
#include "bench/Program.h"
#include "engine/render/Bitmap.h"

namespace {

const std::filesystem::path kFolder = std::filesystem::temp_directory_path() / "launch_bench";

std::vector<std::string> client() {
    return {CLIENT, kFolder / "data", "768", "1024", kFolder};
}
std::vector<std::string> bareWindow() {
    static const std::string picture = [] {
        Bitmap bitmap(512, 220);
        std::fill(bitmap.pixels.begin(), bitmap.pixels.end(), uint8_t{200});
        std::filesystem::create_directories(kFolder);
        bitmap.save(kFolder / "bare.png");
        return (kFolder / "bare.png").string();
    }();
    return {BARE_WINDOW, picture};
}

template <std::vector<std::string> (*words)()>
void time(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    for ([[maybe_unused]] auto _ : state) {
        const auto start = Clock::now();
        const Program program(words());
        // It works in a process of its own.
        state.counters[kSeconds] = std::chrono::duration<double>(Clock::now() - start).count();
        if (!program.shows()) state.SkipWithError("It ended before it showed anything");
    }
}
template <std::vector<std::string> (*words)()>
void memory(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        const Program program(words());
        state.counters[kMegabytes] = program.getMegabytes();
    }
}

const Compare kTime("from the start to the logo", 2, time<client>, time<bareWindow>);
const Compare kMemory("the memory then", 0, memory<client>, memory<bareWindow>);

}  // namespace
