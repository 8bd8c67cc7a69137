#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/core/Callback.h"

/// What a timer calls: with the true seconds since its last call, or with nothing. A member function is its own key;
/// a lambda needs a name: {this, &City::tick} or {this, "pulse", [this](float seconds) { ... }}.
class TimerCall : public Callback<float> {
public:
    template <class Owner, class Member>
    requires std::is_member_function_pointer_v<Member> TimerCall(Owner* owner, Member member)
        : Callback(owner, member) {}
    template <class Owner, class Function>
    TimerCall(Owner* owner, std::string_view name, Function function) : Callback(owner, name, std::move(function)) {}
};

inline constexpr int kForever = -1;

/// When a timer calls. Every frame, unless an interval is given.
struct Timing {
    float every = 0;
    /// Calls after the first one.
    int repeats = kForever;
    /// Seconds before the first call; one interval when negative.
    float delay = -1;
};

/// What comes on stage and leaves it: a node.
class TimerHolder : public Object {
public:
    /// Whether its own timers run: not while it is off stage, or its scene is about to be replaced.
    virtual bool hasTimersRunning() const = 0;
    /// Whether it is on stage in a scene that is about to be replaced; then its free timers rest as well.
    virtual bool isLeavingWithScene() const = 0;
};

/// Calls functions at intervals. Time is counted in whole microseconds.
///
/// Free timers run from their scheduling on and end with their owner. A holder's timers (a node's own) run while the
/// holder is on stage, and end when it is removed.
class Scheduler {
public:
    /// An interval up to this many seconds means every frame.
    static constexpr float kFrame = 0.0167f;

    Scheduler();
    ~Scheduler();

    /// Starts a free timer; the same key for the same owner replaces interval, delay and callback and counts anew.
    void schedule(const TimerCall& call, Timing timing = {});
    /// Calls once, after the delay; calls with unnamed lambdas stand beside one another.
    void scheduleOnce(const Callback<float>& call, float delay);
    void unschedule(const TimerCall& call);
    template <class Owner>
    void unschedule(Owner* owner, std::string_view name) {
        end(owner, CallbackKey::named(name));
    }
    /// Ends all timers of an owner, those that nodes hold for it too.
    void unscheduleAll(const Object* owner);

    void schedule(TimerHolder* holder, const Callback<float>& call, Timing timing);
    void end(const Object* owner, const CallbackKey& key);
    /// Ends what the holder started for others, too.
    void endHeldBy(const TimerHolder* holder);

    /// One frame. What was started within it counts from the next one on.
    void step(int64_t microseconds);
    void clear();

private:
    struct Timer;
    using Timers = std::vector<std::unique_ptr<Timer>>;

    Timer* find(const Object* owner, const CallbackKey& key) const;
    /// Ends the timers under a pointer that the condition picks.
    template <class Condition>
    void endWhere(const Object* ownerOrHolder, const Condition& condition);
    void forget(const Object* ownerOrHolder, const Timer* timer);
    void tidy();

    Timers m_vecTimers;
    // The timers that an object owns or holds. It may be gone; then they are over.
    std::unordered_map<const Object*, std::vector<Timer*>> m_mapByObject;
    bool m_bStepping = false;
};

/// The program's free timers.
Scheduler& timers();
