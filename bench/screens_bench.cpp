// Every screen that opens by its name: its first frame, and one in which a finger drags over it and all of it is
// painted anew. The log of the measurement lists them all, the slowest first.
#include <malloc.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <ctime>

#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "engine/scene/Stage.h"
#include "host/Preview.h"
#include "sandbox/painter/KeepingPainter.h"
#include "shell/AppLauncher.h"
#include "tests/Places.h"
#include "uikit/ScreenNames.h"

namespace {

constexpr int kFrames = 15;
/// Until what slides in has arrived, and has what it asked the server for.
constexpr float kSettled = 1;
constexpr float kClosed = 0.2f;
constexpr size_t kSlowest = 6;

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

/// Real pictures come from files, so whatever takes their place doesn't count.
class TimedPainter final : public StandInPainter {
    template <class Work>
    auto apart(const Work& work) const {
        const std::clock_t start = std::clock();
        auto result = work();
        m_lPainted += std::clock() - start;
        return result;
    }

public:
    Bitmap paint(std::string_view name) override {
        return apart([&] { return m_oPainter.paint(name); });
    }
    float getFineness(std::string_view name) const override {
        return apart([&] { return m_oPainter.getFineness(name); });
    }
    bool hasFrame(std::string_view name) override {
        return apart([&] { return m_oPainter.hasFrame(name); });
    }
    /// The processor time of everything else, in seconds.
    double getOtherTime() const { return static_cast<double>(std::clock() - m_lPainted) / CLOCKS_PER_SEC; }

private:
    KeepingPainter m_oPainter{keptPictures()};
    /// Large pictures are painted on threads of their own.
    mutable std::atomic<std::clock_t> m_lPainted = 0;
};

/// A virtual machine may take longer to hand over a page of fresh memory than the client takes to fill it, which says
/// nothing of the client. So the heap has what the next screen needs before it opens.
void readyMemory() {
    // The heap would give back at once what is free at its end.
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    // All of its gaps, whose pages may have gone back to the system, and at least 64 MB, more than any screen takes.
    constexpr size_t kSide = 64;
    constexpr size_t kPieces = 4096;
    const size_t gaps = mallinfo2().fordblks / (kSide * kSide * 4);
    std::vector<Bitmap> fresh;
    for (size_t i = 0; i < std::max(gaps, kPieces); ++i)
        std::ranges::fill(fresh.emplace_back(kSide, kSide).pixels, uint8_t{255});
    benchmark::DoNotOptimize(fresh.data());
}

/// In seconds.
struct Times {
    std::string name;
    /// What the first frame takes longer than a later one that is painted as a whole.
    double opening;
    double frame;
};

void list(std::vector<Times> times, const char* what, double Times::*which) {
    std::ranges::sort(times, std::greater<>(), which);
    std::fprintf(stderr, "%s\n", what);
    for (const Times& screen : times) std::fprintf(stderr, "%6.2f ms  %s\n", screen.*which * 1000, screen.name.c_str());
}

std::vector<Times> timeScreens(const std::vector<std::string>& names) {
    // It still paints when the visit ends.
    TimedPainter painter;
    CityVisit visit("InnerCityLayer", false);
    pictures().setStandIn(&painter);
    AppLauncher::registerScreens();
    std::vector<Times> times;
    for (const std::string& name : names) {
        readyMemory();
        const double start = painter.getOtherTime();
        Node* screen = openWithRecord(name, {.covers = true});
        if (screen == nullptr) continue;
        const Weak<Node> open = screen;
        stage().step(Scheduler::kFrame);
        const double first = painter.getOtherTime() - start;
        visit.robot().wait(kSettled);
        if (open != nullptr) {
            const double frame = getMedianFrame(visit.robot());
            times.push_back({name, first - frame, frame});
            if (open != nullptr) closeScreen(open.get());
        }
        visit.robot().wait(kClosed);
    }
    return times;
}

/// The longest times are measured again until they stay: whatever else the machine does only adds to them.
std::vector<Times> timeWithCare() {
    AppLauncher::registerScreens();
    std::vector<Times> times = timeScreens(listScreens());
    for (int again = 0; again < 4; ++again) {
        std::vector<std::string> slowest;
        for (const auto which : {&Times::opening, &Times::frame}) {
            std::ranges::sort(times, std::greater<>(), which);
            for (size_t i = 0; i < std::min(kSlowest, times.size()); ++i) slowest.push_back(times[i].name);
        }
        std::ranges::sort(slowest);
        slowest.erase(std::ranges::unique(slowest).begin(), slowest.end());
        for (const Times& anew : timeScreens(slowest)) {
            Times& screen = *std::ranges::find(times, anew.name, &Times::name);
            screen.opening = std::min(screen.opening, anew.opening);
            screen.frame = std::min(screen.frame, anew.frame);
        }
    }
    list(times, "Opening takes longer than a later frame by", &Times::opening);
    list(times, "A later frame takes", &Times::frame);
    return times;
}

const std::vector<Times>& getTimes() {
    static const std::vector<Times> times = timeWithCare();
    return times;
}

/// The longest of them.
template <double Times::*which>
void paintScreens(benchmark::State& state) {
    const std::vector<Times>& times = getTimes();
    const auto slowest = std::ranges::max_element(times, {}, which);
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = slowest != times.end() ? (*slowest).*which : 0;
}

const Compare kFirst("the first frame of each screen, painting apart", 2, paintScreens<&Times::opening>, paintLayer);
const Compare kLater("the slowest of all screens is painted", 5.5, paintScreens<&Times::frame>, paintLayer);

}  // namespace
