#include "engine/core/Scheduler.h"

#include <algorithm>
#include <cmath>

namespace {

int64_t toMicroseconds(float seconds) {
    return std::llround(static_cast<double>(seconds) * 1e6);
}

// A frame of 60 in a second is shorter than the animation interval; such a timer must not miss every other frame.
const int64_t kFrameMicroseconds = toMicroseconds(Scheduler::kFrame);

}  // namespace

Scheduler& timers() {
    static auto* scheduler = new Scheduler;
    return *scheduler;
}

void Scheduler::Timer::start(const Callback<float>& call, const Timing& timing) {
    m_oCall = call;
    m_lInterval = toMicroseconds(std::max(timing.every, 0.0f));
    m_bEveryFrame = m_lInterval <= kFrameMicroseconds;
    m_lUntilNext = timing.delay >= 0 ? toMicroseconds(timing.delay) : (m_bEveryFrame ? 0 : m_lInterval);
    m_lSinceLast = 0;
    m_iCallsLeft = timing.repeats < 0 ? kForever : timing.repeats + 1;
    m_bEnded = false;
}

void Scheduler::schedule(const TimerCall& call, Timing timing) {
    schedule(nullptr, call, timing);
}

void Scheduler::scheduleOnce(const Callback<float>& call, float delay) {
    schedule(nullptr, call, {.every = 0, .repeats = 0, .delay = delay});
}

void Scheduler::schedule(TimerHolder* holder, const Callback<float>& call, Timing timing) {
    const Object* owner = call.owner();
    if (owner == nullptr) return;
    // A running timer that is scheduled anew must not be called again in this frame: it is ended and made afresh.
    if (!call.key().isEmpty()) end(owner, call.key());
    auto timer = Ref<Timer>::adopt(new Timer);
    timer->start(call, timing);
    timer->m_pOwner = owner;
    timer->m_pHolder = holder;
    timer->m_pHeldBy = holder;
    m_mapByOwner[owner].push_back(timer.get());
    m_vecTimers.push_back(std::move(timer));
}

void Scheduler::unschedule(const TimerCall& call) {
    end(call.owner(), call.key());
}

Scheduler::Timer* Scheduler::find(const Object* owner, const CallbackKey& key) const {
    const auto found = m_mapByOwner.find(owner);
    if (found == m_mapByOwner.end()) return nullptr;
    for (Timer* timer : found->second) {
        if (!timer->isOver() && timer->m_oCall.key() == key) return timer;
    }
    return nullptr;
}

bool Scheduler::isScheduled(const Object* owner, const CallbackKey& key) const {
    return find(owner, key) != nullptr;
}

void Scheduler::end(const Object* owner, const CallbackKey& key) {
    if (Timer* timer = find(owner, key)) timer->m_bEnded = true;
}

void Scheduler::unscheduleAll(const Object* owner) {
    const auto found = m_mapByOwner.find(owner);
    if (found == m_mapByOwner.end()) return;
    for (Timer* timer : found->second) timer->m_bEnded = true;
}

void Scheduler::endHeldBy(const TimerHolder* holder) {
    for (const Ref<Timer>& timer : m_vecTimers) {
        if (timer->m_pHeldBy == holder) timer->m_bEnded = true;
    }
}

void Scheduler::step(int64_t microseconds) {
    const size_t count = m_vecTimers.size();
    for (size_t i = 0; i < count && i < m_vecTimers.size(); ++i) {
        const Ref<Timer> timer = m_vecTimers[i];
        if (timer->isOver()) continue;
        if (timer->m_pHeldBy != nullptr) {
            const TimerHolder* holder = timer->m_pHolder.get();
            if (holder == nullptr) timer->m_bEnded = true;
            if (holder == nullptr || !holder->hasTimersRunning()) continue;
        }
        advance(*timer, microseconds);
    }
    std::erase_if(m_vecTimers, [this](const Ref<Timer>& timer) {
        if (!timer->isOver()) return false;
        forget(*timer);
        return true;
    });
}

void Scheduler::advance(Timer& timer, int64_t microseconds) {
    timer.m_lSinceLast += microseconds;
    timer.m_lUntilNext -= microseconds;
    if (timer.m_lUntilNext > 0) return;
    if (timer.m_bEveryFrame) {
        timer.m_lUntilNext = 0;
    } else {
        timer.m_lUntilNext += timer.m_lInterval;
    }
    const float seconds = static_cast<float>(static_cast<double>(timer.m_lSinceLast) / 1e6);
    timer.m_lSinceLast = 0;
    if (timer.m_iCallsLeft > 0 && --timer.m_iCallsLeft == 0) timer.m_bEnded = true;
    timer.m_oCall(seconds);
}

void Scheduler::forget(const Timer& timer) {
    const auto found = m_mapByOwner.find(timer.m_pOwner);
    if (found == m_mapByOwner.end()) return;
    std::erase(found->second, &timer);
    if (found->second.empty()) m_mapByOwner.erase(found);
}

void Scheduler::clear() {
    for (const Ref<Timer>& timer : m_vecTimers) timer->m_bEnded = true;
}
