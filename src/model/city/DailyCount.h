#pragma once

#include <algorithm>

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "base/ToInt.h"

/// A count that starts again with each day of the game.
class DailyCount {
public:
    explicit DailyCount(int start = 0) : m_iStart(start), m_iCount(start) {}

    int get() const { return getAt(getMillisServer()); }
    void set(int count, int64_t time) {
        m_iCount = count;
        m_lTime = time;
    }
    void set(int count) { set(count, getMillisServer()); }
    void add(int more) { add(more, getMillisServer()); }
    /// What was done at a time counts on its day, also when that is over by now.
    void add(int more, int64_t time) {
        if (getGameDay(time) < getGameDay(m_lTime)) return;
        set(toInt(int64_t{getAt(time)} + more), std::max(time, m_lTime));
    }
    /// Tells when the last one was; a count of an earlier day is over then.
    void setTime(int64_t time) { set(getAt(time), time); }

private:
    int getAt(int64_t time) const { return getGameDay(m_lTime) < getGameDay(time) ? m_iStart : m_iCount; }

    int m_iStart;
    int m_iCount;
    int64_t m_lTime = 0;
};
