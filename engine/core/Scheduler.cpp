/*
 * Keeps a list of timers and calls those that are due, at most once in a step. A timer is stored
 * once, in m_vecTimers; m_mapByObject points to it under its owner and, when that is another
 * object, under its holder. Ending a timer only marks it, and tidy later takes it out of both, so
 * callbacks may start and end timers while step walks the list. step hands the frame's time to
 * Timer::advance, which counts down, makes the call and marks the timer after its last one.
 */
#include "engine/core/Scheduler.h"

#include <cmath>

#include "engine/core/FramePool.h"
#include "engine/core/TakeOut.h"

namespace {

int64_t toMicroseconds(float seconds) {
    // Multiplied as double, because a float has too few digits for long times in microseconds.
    return std::llround(static_cast<double>(seconds) * 1e6);
}

// A frame of 60 in a second is shorter than the animation interval; such a timer must not miss every other frame.
const int64_t kFrameMicroseconds = toMicroseconds(Scheduler::kFrame);

}  // namespace

struct Scheduler::Timer {
    Timer(TimerHolder* holder, const Callback<float>& call, const Timing& timing)
        : m_oCall(call),
          m_pOwner(call.owner()),
          m_pHolder(holder),
          m_pNode(holder != nullptr ? holder : dynamic_cast<TimerHolder*>(call.owner())),
          m_lInterval(toMicroseconds(std::max(timing.every, 0.0f))),
          m_bEveryFrame(m_lInterval <= kFrameMicroseconds),
          m_iCallsLeft(timing.repeats < 0 ? kForever : timing.repeats + 1) {
        // Without a delay, an interval of 0.5 s first waits 500000 microseconds, while a timer for
        // every frame is due in the first step that counts for it.
        m_lUntilNext = timing.delay >= 0 ? toMicroseconds(timing.delay) : (m_bEveryFrame ? 0 : m_lInterval);
    }

    bool isOver() const {
        return m_bEnded || m_oCall.owner() == nullptr || (m_pHolder != nullptr && m_pNode.get() == nullptr);
    }
    // A resting timer is not advanced, so the time counts neither towards its next call nor into
    // the seconds it is given.
    bool isResting() const {
        if (m_oStarted.isNow()) return true;
        const TimerHolder* node = m_pNode.get();
        if (m_pHolder != nullptr) return node == nullptr || !node->hasTimersRunning();
        return node != nullptr && node->isLeavingWithScene();
    }
    void advance(int64_t microseconds);

    Callback<float> m_oCall;
    // These two may be gone; they only tell whose timer it is.
    const Object* m_pOwner;
    const TimerHolder* m_pHolder;
    /// The holder, or the owner of a free timer when it is a node.
    Weak<TimerHolder> m_pNode;
    int64_t m_lInterval;
    int64_t m_lUntilNext = 0;
    int64_t m_lSinceLast = 0;
    FrameMark m_oStarted;
    bool m_bEveryFrame;
    bool m_bEnded = false;
    // Includes the first call: repeats = 2 gives 3. Forever stays -1, which advance doesn't count
    // down.
    int m_iCallsLeft;
};

void Scheduler::Timer::advance(int64_t microseconds) {
    m_lSinceLast += microseconds;
    m_lUntilNext -= microseconds;
    if (m_lUntilNext > 0) return;
    // The overshoot is carried over: with an interval of 100000, a timer that ends at -2 waits
    // 99998 next. A step of 350000 after a full wait leaves -150000, so the calls it missed follow
    // one in each step.
    m_lUntilNext = m_bEveryFrame ? 0 : m_lUntilNext + m_lInterval;
    const auto seconds = static_cast<float>(static_cast<double>(m_lSinceLast) * 1e-6);
    m_lSinceLast = 0;
    // Marked before the last call, so a callback that schedules its own key again finds this timer
    // over and gets a fresh one.
    if (m_iCallsLeft > 0 && --m_iCallsLeft == 0) m_bEnded = true;
    if (!m_oCall(seconds)) m_bEnded = true;
}

Scheduler& timers() {
    static auto* scheduler = new Scheduler;
    return *scheduler;
}

// Defined here because destroying the list needs the complete Timer, which the header only
// declares.
Scheduler::Scheduler() = default;
Scheduler::~Scheduler() = default;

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
    m_vecTimers.push_back(std::make_unique<Timer>(holder, call, timing));
    Timer* timer = m_vecTimers.back().get();
    m_mapByObject[owner].push_back(timer);
    // A holder that is also the owner is entered once. tidy must use the same condition.
    if (holder != nullptr && holder != owner) m_mapByObject[holder].push_back(timer);
}

void Scheduler::unschedule(const TimerCall& call) {
    end(call.owner(), call.key());
}

Scheduler::Timer* Scheduler::find(const Object* owner, const CallbackKey& key) const {
    const auto found = m_mapByObject.find(owner);
    if (found == m_mapByObject.end()) return nullptr;
    for (Timer* timer : found->second) {
        // The list also has timers held for other owners, and ended ones that are not tidied yet.
        // Neither may match.
        if (timer->m_pOwner == owner && !timer->isOver() && timer->m_oCall.key() == key) return timer;
    }
    return nullptr;
}

void Scheduler::end(const Object* owner, const CallbackKey& key) {
    if (Timer* timer = find(owner, key)) timer->m_bEnded = true;
}

template <class Condition>
void Scheduler::endWhere(const Object* ownerOrHolder, const Condition& condition) {
    const auto found = m_mapByObject.find(ownerOrHolder);
    if (found == m_mapByObject.end()) return;
    for (Timer* timer : found->second) {
        if (condition(*timer)) timer->m_bEnded = true;
    }
}

void Scheduler::unscheduleAll(const Object* owner) {
    endWhere(owner, [owner](const Timer& timer) { return timer.m_pOwner == owner; });
}

void Scheduler::endHeldBy(const TimerHolder* holder) {
    endWhere(holder, [holder](const Timer& timer) { return timer.m_pHolder == holder; });
}

void Scheduler::step(int64_t microseconds) {
    m_bStepping = true;
    bool over = false;
    // Until the end of the step the list only grows, and timers stay where they are.
    const size_t count = m_vecTimers.size();
    for (size_t i = 0; i < count; ++i) {
        // Reached by index, because a callback that adds a timer may make the vector move its
        // pointers.
        Timer& timer = *m_vecTimers[i];
        if (!timer.m_bEnded && !timer.isResting()) timer.advance(microseconds);
        over |= timer.m_bEnded;
    }
    m_bStepping = false;
    if (over) tidy();
}

void Scheduler::tidy() {
    // These live until the function ends, so the map has let go of them before their destructors
    // run.
    const Timers over = takeOut(m_vecTimers, [](const auto& timer) { return timer->isOver(); });
    for (const auto& timer : over) {
        forget(timer->m_pOwner, timer.get());
        if (timer->m_pHolder != nullptr && timer->m_pHolder != timer->m_pOwner) forget(timer->m_pHolder, timer.get());
    }
}

void Scheduler::forget(const Object* ownerOrHolder, const Timer* timer) {
    // The entry must exist, as it is used unchecked. schedule made one for each pointer that tidy
    // passes.
    const auto found = m_mapByObject.find(ownerOrHolder);
    std::erase(found->second, timer);
    if (found->second.empty()) m_mapByObject.erase(found);
}

void Scheduler::clear() {
    for (const auto& timer : m_vecTimers) timer->m_bEnded = true;
    // Within a step the callback of one of these timers may be running, so step tidies them when
    // it is done.
    if (!m_bStepping) tidy();
}
