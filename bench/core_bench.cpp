// 100,000 timer calls against the same calls made directly, and 100,000 notifications against a table that knows by
// name whom to call.
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "bench/Compare.h"
#include "engine/core/Notifications.h"
#include "engine/core/Scheduler.h"

namespace {

// Times two ways of reaching the same member functions of Counter: through Scheduler and
// Notifications, or through std::function objects bound beforehand. The setup stands before the
// benchmark loops, so binding and registering aren't timed. The scheduler and the center are
// declared after the counters whose addresses they get, so they are destroyed first.
constexpr int kCalls = 100'000;
// As many timers as a full screen has, over so many frames.
constexpr int kTimers = 100;
// 1,000 frames of 100 timers make the 100,000 calls. kCalls must be a multiple of kTimers, as the
// division drops the rest.
constexpr int kFrames = kCalls / kTimers;
constexpr const char* kName = "event_refresh_wild";

class Counter : public Object {
public:
    void tick(float seconds) { m_fSeconds += seconds; }
    void hear(Object* object) { m_iHeard += object != nullptr ? 2 : 1; }

    float m_fSeconds = 0;
    int64_t m_iHeard = 0;
};

void directTicks(benchmark::State& state) {
    std::vector<Counter> counters(kTimers);
    std::vector<std::function<void(float)>> calls;
    calls.reserve(counters.size());
    for (Counter& counter : counters) calls.emplace_back(std::bind_front(&Counter::tick, &counter));
    for ([[maybe_unused]] auto _ : state) {
        for (int frame = 0; frame < kFrames; ++frame) {
            for (const auto& call : calls) call(0.0167f);
        }
    }
}

void timerTicks(benchmark::State& state) {
    std::vector<Counter> counters(kTimers);
    Scheduler scheduler;
    for (Counter& counter : counters) scheduler.schedule({&counter, &Counter::tick});
    for ([[maybe_unused]] auto _ : state) {
        // 16,700 microseconds are the 0.0167 seconds that directTicks() passes.
        for (int frame = 0; frame < kFrames; ++frame) scheduler.step(16'700);
    }
}

/// So many observers hear each notification.
template <int observers>
void plainNotices(benchmark::State& state) {
    std::vector<Counter> counters(observers);
    std::unordered_map<std::string, std::vector<std::function<void(Object*)>>> table;
    for (Counter& counter : counters) table[kName].emplace_back(std::bind_front(&Counter::hear, &counter));
    const auto object = box(1);
    // Made before the loop, so that find() needn't build a string from kName each time.
    const std::string name = kName;
    for ([[maybe_unused]] auto _ : state) {
        // With 10 observers, 10,000 notices make the 100,000 calls. The count must be at least 1,
        // or i stands still, and must divide kCalls, or the last notice goes beyond it.
        for (int i = 0; i < kCalls; i += observers) {
            for (const auto& call : table.find(name)->second) call(object);
        }
    }
}

template <int observers>
void postedNotices(benchmark::State& state) {
    std::vector<Counter> counters(observers);
    Notifications center;
    for (Counter& counter : counters) center.observe(kName, {&counter, &Counter::hear});
    const auto object = box(1);
    for ([[maybe_unused]] auto _ : state) {
        for (int i = 0; i < kCalls; i += observers) center.post(kName, object);
    }
}

const Compare kTicks("100,000 timer calls", 4, timerTicks, directTicks);
const Compare kNotices("100,000 notifications", 3, postedNotices<1>, plainNotices<1>);
const Compare kSharedNotices("the same with 10 observers each", 2.5, postedNotices<10>, plainNotices<10>);

}  // namespace
