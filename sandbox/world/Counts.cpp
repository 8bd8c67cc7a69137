/*
 * Works out counters only when asked, from the stored count and time. Free actions come back one a
 * period up to a limit, and the stored count is what is left; daily ones store what was done, and
 * count as 0 on a later game day.
 */
#include "sandbox/world/Counts.h"

#include "base/TimeText.h"

namespace {

void changeFree(Lord& lord, const FreeAction& action, int64_t now, int by) {
    auto& counter = lord.getCounter(action.counter);
    const int count = countFree(lord, action, now);
    const int64_t back = count - counter.remaincount();
    // Moves on by whole periods, so that a begun one isn't lost: with period 600 and last time
    // 1,000, at 1,900 one is back and the time becomes 1,600. A full counter starts its wait now.
    counter.set_lasttime(count == action.most ? now : counter.lasttime() + back * action.period);
    counter.set_remaincount(count + by);
}

}  // namespace

int countFree(Lord& lord, const FreeAction& action, int64_t now) {
    const auto& counter = lord.getCounter(action.counter);
    const int64_t back = std::max<int64_t>((now - counter.lasttime()) / action.period, 0);
    return static_cast<int>(std::min<int64_t>(counter.remaincount() + back, action.most));
}

void useFree(Lord& lord, const FreeAction& action, int64_t now) {
    changeFree(lord, action, now, -1);
}

void addFree(Lord& lord, const FreeAction& action, int64_t now) {
    changeFree(lord, action, now, 1);
}

int countToday(Lord& lord, int action, int64_t now) {
    const auto& counter = lord.getCounter(action);
    return getGameDay(counter.lasttime()) < getGameDay(now) ? 0 : counter.remaincount();
}

void countOneMore(Lord& lord, int action, int64_t now) {
    const int count = countToday(lord, action, now) + 1;
    auto& counter = lord.getCounter(action);
    counter.set_remaincount(count);
    counter.set_lasttime(now);
}
