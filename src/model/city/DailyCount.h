#pragma once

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
    void add(int more) { set(toInt(int64_t{get()} + more)); }
    /// Tells when the last one was; a count of an earlier day is over then.
    void setTime(int64_t time) { set(getAt(time), time); }

private:
    int getAt(int64_t time) const { return getGameDay(m_lTime) < getGameDay(time) ? m_iStart : m_iCount; }

    int m_iStart;
    int m_iCount;
    int64_t m_lTime = 0;
};
