#include "bench/Compare.h"

#include <algorithm>
#include <cstdio>
#include <string>
#include <thread>
#include <vector>

namespace {

struct Line {
    std::string what;
    double aim;
    std::string ours;
    std::string plain;
};

std::vector<Line>& lines() {
    static std::vector<Line> lines;
    return lines;
}

/// Gathers what was measured and prints the table in the end.
class Table : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context& /*context*/) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        m_vecRuns.insert(m_vecRuns.end(), runs.begin(), runs.end());
    }
    void Finalize() override {
        for (const Line& line : lines()) print(line);
    }

private:
    struct Value {
        double number = 0;
        bool isMemory = false;
    };

    /// The median of the repetitions.
    Value valueOf(const std::string& name) const {
        std::vector<Value> values;
        for (const Run& run : m_vecRuns) {
            if (run.run_type != Run::RT_Iteration || run.run_name.function_name != name || run.error_occurred) continue;
            const auto memory = run.counters.find(kMegabytes);
            const auto seconds = run.counters.find(kSeconds);
            if (memory != run.counters.end()) {
                values.push_back({memory->second, true});
            } else if (seconds != run.counters.end()) {
                values.push_back({seconds->second});
            } else {
                values.push_back({run.real_accumulated_time / static_cast<double>(run.iterations)});
            }
        }
        if (values.empty()) return {};
        const auto middle = values.begin() + static_cast<ptrdiff_t>(values.size() / 2);
        std::nth_element(values.begin(), middle, values.end(),
                         [](const Value& left, const Value& right) { return left.number < right.number; });
        return *middle;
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
        for (const auto& unit : kUnits) {
            if (value.number < unit.unit && unit.unit != 1e-9) continue;
            std::snprintf(text, sizeof text, "%.3g %s", value.number / unit.unit, unit.name);
            break;
        }
        return text;
    }
    void print(const Line& line) const {
        const Value ours = valueOf(line.ours);
        const Value plain = valueOf(line.plain);
        if (ours.number == 0 || plain.number == 0) return;
        const double ratio = ours.number / plain.number;
        // The unit "µs" is a byte longer than it looks.
        const auto width = [](const std::string& text) { return text.find("µ") != text.npos ? 11 : 10; };
        const std::string first = textOf(ours);
        const std::string second = textOf(plain);
        std::printf("%-58s %*s %*s %7.2f", line.what.c_str(), width(first), first.c_str(), width(second),
                    second.c_str(), ratio);
        if (line.aim > 0) std::printf(" %7.2f%s", line.aim, ratio > line.aim ? "  missed" : "");
        std::printf("\n");
    }

    std::vector<Run> m_vecRuns;
};

}  // namespace

Compare::Compare(const char* what, double aim, Loop* ours, Loop* plain) {
    const std::string name = what;
    lines().push_back({name, aim, name + ": ours", name + ": plain"});
    benchmark::RegisterBenchmark(lines().back().ours.c_str(), ours)->UseRealTime();
    benchmark::RegisterBenchmark(lines().back().plain.c_str(), plain)->UseRealTime();
}

void passFrame(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) std::this_thread::sleep_for(std::chrono::microseconds(16'700));
}

void keepMegabyte(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) state.counters[kMegabytes] = 1;
}

void useProcessor(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = 1;
}

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
    return 0;
}
