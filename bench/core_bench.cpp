// 100,000 timer calls and 100,000 notifications, against the same calls made directly through std::function.
#include <functional>
#include <vector>

#include "bench/Compare.h"
#include "engine/core/Notifications.h"
#include "engine/core/Scheduler.h"

namespace {

constexpr int kCalls = 100'000;
// As many timers as a full screen has, over so many frames.
constexpr int kTimers = 100;
constexpr int kFrames = kCalls / kTimers;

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
        for (int frame = 0; frame < kFrames; ++frame) scheduler.step(16'700);
    }
}

/// So many observers hear each notification.
template <int observers>
void directNotices(benchmark::State& state) {
    std::vector<Counter> counters(observers);
    std::vector<std::function<void(Object*)>> calls;
    calls.reserve(counters.size());
    for (Counter& counter : counters) calls.emplace_back(std::bind_front(&Counter::hear, &counter));
    const auto object = box(1);
    for ([[maybe_unused]] auto _ : state) {
        for (int i = 0; i < kCalls; i += observers) {
            for (const auto& call : calls) call(object);
        }
    }
}

template <int observers>
void postedNotices(benchmark::State& state) {
    std::vector<Counter> counters(observers);
    Notifications center;
    for (Counter& counter : counters) center.observe("event_refresh_wild", {&counter, &Counter::hear});
    const auto object = box(1);
    for ([[maybe_unused]] auto _ : state) {
        for (int i = 0; i < kCalls; i += observers) center.post("event_refresh_wild", object);
    }
}

const Compare kTicks("100,000 timer calls", 4, timerTicks, directTicks);
const Compare kNotices("100,000 notifications", 4, postedNotices<1>, directNotices<1>);
const Compare kSharedNotices("the same with 10 observers each", 4, postedNotices<10>, directNotices<10>);

}  // namespace
