// A frame of every screen that opens by its name. A finger drags over it, and all of
// it is painted anew. The log of the measurement lists them all, the slowest first.
#include <algorithm>
#include <cstdio>
#include <ctime>

#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "engine/scene/Stage.h"
#include "host/Preview.h"
#include "shell/AppLauncher.h"
#include "uikit/ScreenNames.h"

namespace {

constexpr int kFrames = 15;
/// Until what slides in has arrived, and has what it asked the server for.
constexpr float kSettled = 1;

double getMedianFrame(Robot& robot) {
    std::vector<double> seconds;
    robot.down({380, 300});
    for (int i = 1; i <= kFrames; ++i) {
        robot.move({380, 300 + 9 * static_cast<float>(i)});
        // Nothing is kept of the last frame.
        stage().setFrameSize(stage().frameSize());
        const std::clock_t start = std::clock();
        stage().step(Scheduler::kFrame);
        seconds.push_back(static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
    }
    robot.cancel();
    std::ranges::nth_element(seconds, seconds.begin() + kFrames / 2);
    return seconds[kFrames / 2];
}

/// The longest of them.
double timeScreens() {
    CityVisit visit("InnerCityLayer", false);
    AppLauncher::registerScreens();
    std::vector<std::pair<double, std::string>> times;
    for (const std::string& name : listScreens()) {
        Node* screen = openWithRecord(name, {.covers = true});
        if (screen == nullptr) continue;
        const Weak<Node> open = screen;
        visit.robot().wait(kSettled);
        if (open != nullptr) times.emplace_back(getMedianFrame(visit.robot()), name);
        if (open != nullptr) closeScreen(open.get());
        visit.robot().wait(kSettled);
    }
    std::ranges::sort(times, std::greater<>());
    for (const auto& [seconds, name] : times) std::fprintf(stderr, "%6.2f ms  %s\n", seconds * 1000, name.c_str());
    return times.empty() ? 0 : times.front().first;
}

void paintScreens(benchmark::State& state) {
    static const double slowest = timeScreens();
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = slowest;
}

const Compare kScreens("the slowest of all screens is painted", 0, paintScreens, paintLayer);

}  // namespace
