#pragma once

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

/// Whose timers rest while it is off stage.
class TimerHolder : public Object {
public:
    virtual bool hasTimersRunning() const = 0;
};

/// Calls functions at intervals. Time is counted in whole microseconds.
///
/// Free timers run from their scheduling on and end with their owner. A holder's timers (a node's own) run while the
/// holder is on stage, and end when it is removed.
class Scheduler {
public:
    /// An interval up to this many seconds means every frame.
    static constexpr float kFrame = 0.0167f;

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
    bool isScheduled(const Object* owner, const CallbackKey& key) const;

    void schedule(TimerHolder* holder, const Callback<float>& call, Timing timing);
    void end(const Object* owner, const CallbackKey& key);
    void endHeldBy(const TimerHolder* holder);

    /// One frame. Timers started during the frame wait for the next one.
    void step(int64_t microseconds);
    void clear();

private:
    struct Timer : Object {
        Callback<float> m_oCall;
        Weak<TimerHolder> m_pHolder;
        const Object* m_pOwner = nullptr;
        const TimerHolder* m_pHeldBy = nullptr;
        int64_t m_lInterval = 0;
        int64_t m_lUntilNext = 0;
        int64_t m_lSinceLast = 0;
        int m_iCallsLeft = kForever;
        bool m_bEveryFrame = false;
        bool m_bEnded = false;

        void start(const Callback<float>& call, const Timing& timing);
        bool isOver() const { return m_bEnded || m_oCall.owner() == nullptr; }
    };

    static void advance(Timer& timer, int64_t microseconds);
    Timer* find(const Object* owner, const CallbackKey& key) const;
    void forget(const Timer& timer);

    std::vector<Ref<Timer>> m_vecTimers;
    // For finding the timers of one owner among many; entries of owners that are gone are dropped with their timers.
    std::unordered_map<const Object*, std::vector<Timer*>> m_mapByOwner;
};

/// The program's free timers.
Scheduler& timers();
