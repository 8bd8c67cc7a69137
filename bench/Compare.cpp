/*
 * Turns each Compare object into a line of a table. The objects are made before main() starts and
 * only add themselves to lines(); main() then registers their loops as benchmarks, told apart by
 * the endings of their names. Table keeps the runs as they are reported, and once everything has
 * run it finds each pair again by name and prints both values and their ratio. A loop that sets
 * one of the two counters is judged by it instead of by its processor time.
 */
#include "bench/Compare.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <string>
#include <string_view>
#include <vector>

#include "bench/PlainWindow.h"
#include "bench/Trial.h"

namespace {

struct Line {
    std::string what;
    double aim;
    Compare::Loop* ours;
    Compare::Loop* plain;

    std::string getOurs() const { return what + ": ours"; }
    std::string getPlain() const { return what + ": plain"; }
};

// Compare objects in other source files use this while statics are still being set up, in no fixed
// order between files. A static inside the function exists from the first call on.
std::vector<Line>& lines() {
    static std::vector<Line> lines;
    return lines;
}

/// Gathers what was measured and prints the table in the end.
class Table : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context& /*context*/) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            if (!run.error_occurred) continue;
            std::fprintf(stderr, "%s: %s\n", run.run_name.function_name.c_str(), run.error_message.c_str());
            m_bHasFailed = true;
        }
        m_vecRuns.insert(m_vecRuns.end(), runs.begin(), runs.end());
    }
    void Finalize() override {
        for (const Line& line : lines()) print(line);
    }
    bool hasFailed() const { return m_bHasFailed; }

private:
    struct Value {
        double number = 0;
        bool isMemory = false;
    };

    /// The least of the repetitions: whatever else the machine does only adds to it.
    Value valueOf(const std::string& name) const {
        // A number of 0 means that nothing was measured.
        Value least;
        for (const Run& run : m_vecRuns) {
            if (run.run_type != Run::RT_Iteration || run.run_name.function_name != name || run.error_occurred) continue;
            const auto memory = run.counters.find(kMegabytes);
            const auto seconds = run.counters.find(kSeconds);
            // The library sums the time up over the iterations: 2 s for 400 of them are 5 ms each.
            Value value{run.cpu_accumulated_time / static_cast<double>(run.iterations)};
            if (memory != run.counters.end()) value = {memory->second, true};
            if (seconds != run.counters.end()) value = {seconds->second};
            if (least.number == 0 || value.number < least.number) least = value;
        }
        return least;
    }
    static std::string textOf(Value value) {
        static constexpr struct {
            double unit;
            const char* name;
        } kUnits[] = {{1, "s"}, {1e-3, "ms"}, {1e-6, "µs"}, {1e-9, "ns"}};
        char text[32];
        if (value.isMemory) {
            std::snprintf(text, sizeof text, "%.1f MB", value.number);
            return text;
        }
        // Takes the largest unit that the value reaches: 0.0042 s is below 1 s but not below 1 ms,
        // so it becomes "4.2 ms". Nanoseconds take whatever is left, so the text is always filled.
        for (const auto& unit : kUnits) {
            if (value.number < unit.unit && unit.unit != 1e-9) continue;
            std::snprintf(text, sizeof text, "%.3g %s", value.number / unit.unit, unit.name);
            break;
        }
        return text;
    }
    void print(const Line& line) const {
        const Value ours = valueOf(line.getOurs());
        const Value plain = valueOf(line.getPlain());
        // In a trial the plain loops aren't registered, so no line is printed.
        if (ours.number == 0 || plain.number == 0) return;
        const double ratio = ours.number / plain.number;
        // The unit "µs" is a byte longer than it looks.
        const auto width = [](const std::string& text) { return text.find("µ") != text.npos ? 11 : 10; };
        const std::string first = textOf(ours);
        const std::string second = textOf(plain);
        std::printf("%-58s %*s %*s %7.2f", line.what.c_str(), width(first), first.c_str(), width(second),
                    second.c_str(), ratio);
        // A missed aim is only marked: the exit code depends on errors alone.
        if (line.aim > 0) std::printf(" %7.2f%s", line.aim, ratio > line.aim ? "  missed" : "");
        std::printf("\n");
    }

    std::vector<Run> m_vecRuns;
    bool m_bHasFailed = false;
};

/// The threads that paint for it count, too.
benchmark::internal::Benchmark* add(const std::string& name, Compare::Loop* loop) {
    return benchmark::RegisterBenchmark(name.c_str(), loop)->MeasureProcessCPUTime()->UseRealTime();
}

}  // namespace

Compare::Compare(const char* what, double aim, Loop* ours, Loop* plain) {
    lines().push_back({what, aim, ours, plain});
}

void paintLayer(benchmark::State& state) {
    constexpr int kLayers = 3;
    const PlainWindow window;
    Bitmap bitmap(PlainWindow::kWidth, PlainWindow::kHeight);
    std::fill(bitmap.pixels.begin(), bitmap.pixels.end(), uint8_t{128});
    SDL_Texture* picture = window.makeTexture(bitmap);
    const auto paintFrame = [&] {
        for (int i = 0; i < kLayers; ++i) SDL_RenderCopy(window.get(), picture, nullptr, nullptr);
        window.present();
    };
    // The driver gets ready with the first one.
    paintFrame();
    const std::clock_t start = std::clock();
    for ([[maybe_unused]] auto _ : state) paintFrame();
    const double seconds = static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    // The seconds are for one layer, not for a frame: 100 frames in 0.6 s are 6 ms a frame and 2
    // ms a layer.
    state.counters[kSeconds] = seconds / static_cast<double>(state.iterations()) / kLayers;
}

void keepMegabyte(benchmark::State& state) {
    // As the divisor is 1, the ratio in the table is the megabytes of the other loop.
    for ([[maybe_unused]] auto _ : state) state.counters[kMegabytes] = 1;
}

/// With --once each piece runs a single time, to see that it still works.
int main(int count, char** arguments) {
    // Set before anything runs, since some loops read it to choose their sizes. Only the first
    // argument is looked at.
    isTrial = count > 1 && std::string_view(arguments[1]) == "--once";
    for (const Line& line : lines()) {
        benchmark::internal::Benchmark* ours = add(line.getOurs(), line.ours);
        if (isTrial) {
            ours->Iterations(1);
        } else {
            add(line.getPlain(), line.plain);
        }
    }
    benchmark::Initialize(&count, arguments);
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
    return table.hasFailed() ? 1 : 0;
}
