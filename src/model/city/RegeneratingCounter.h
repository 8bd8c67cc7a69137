#pragma once

#include "base/BMClock.h"
#include "model/city/TimeLeft.h"

/// A count of free actions that grows by one each period until it is full.
class RegeneratingCounter {
public:
    RegeneratingCounter(int maximum, int64_t period) : m_iMaximum(maximum), m_lPeriod(period) {}

    int getCount() const { return m_iCount; }
    bool isFull() const { return m_iCount >= m_iMaximum; }
    TimeLeft getTimeLeft() const { return TimeLeft::ofMillis(m_lNextTime - getMillisServer()); }

    void set(int count, int64_t nextTime) {
        m_iCount = std::clamp(count, 0, m_iMaximum);
        m_lNextTime = isFull() ? 0 : nextTime;
    }
    void fillUp() { set(m_iMaximum, 0); }
    /// One more, at once.
    void add() { set(m_iCount + 1, m_lNextTime); }
    /// Takes one; a full count begins to grow again from now on. The server may have got one back a moment before us:
    /// then the count is below 0 until ours comes.
    void use() {
        if (isFull()) m_lNextTime = getMillisServer() + m_lPeriod;
        --m_iCount;
    }
    /// Whether one came back. What was missed meanwhile comes with the next calls, each a period after the one before.
    bool grow() {
        if (isFull() || getMillisServer() <= m_lNextTime) return false;
        ++m_iCount;
        m_lNextTime = isFull() ? 0 : m_lNextTime + m_lPeriod;
        return true;
    }

private:
    int m_iMaximum;
    int64_t m_lPeriod;
    int m_iCount = 0;
    /// 0 while the count is full.
    int64_t m_lNextTime = 0;
};
