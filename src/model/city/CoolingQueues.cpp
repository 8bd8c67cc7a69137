/*
 * Keeps the time at which a queue's work ends, and answers from it whether the queue takes work,
 * when one will, and what clearing costs. Ends are milliseconds on the same clock as the now that
 * callers pass, and 0 means idle. insert moves an end further out and finishPassed puts passed
 * ends back to 0, while choose and foresee look ahead without changing anything. The cost of a
 * clearing also depends on the day's count in m_oClears.
 */
#include "model/city/CoolingQueues.h"

#include <cmath>
#include <limits>

#include "base/BMLog.h"

namespace {

constexpr int kHighestCost = 300;
/// From here on a clearing costs the most, whatever is left.
constexpr int kClearsToHighestCost = 32;

}  // namespace

bool CoolingQueues::check(int queue) const {
    if (exists(queue)) return true;
    LOG_DEBUG("Not exsit %s queue[%d]!", m_oNames.missing, queue);
    return false;
}

void CoolingQueues::setEnd(int queue, int64_t end) {
    if (exists(queue)) m_arrEnds[index(queue)] = std::max<int64_t>(end, 0);
}

bool CoolingQueues::isBusy(int queue) const {
    return check(queue) && isOpen(queue) && getEnd(queue) != 0;
}

bool CoolingQueues::takesWork(int queue, int64_t now) const {
    return check(queue) && getEnd(queue) < now + m_lLimit;
}

bool CoolingQueues::isAnyFree(int64_t now) const {
    for (int queue = 1; queue <= m_iOpen; ++queue) {
        if (takesWork(queue, now)) return true;
    }
    return false;
}

bool CoolingQueues::insert(int queue, int seconds, int64_t now) {
    if (!check(queue)) return false;
    if (!isOpen(queue) || !takesWork(queue, now)) {
        LOG_DEBUG("%s queue [ %d ] is full!", m_oNames.full, queue);
        return false;
    }
    // New work begins when the old ends, or now on an idle queue: with 60 s left, 30 s more end 90
    // s from now.
    setEnd(queue, std::max(getEnd(queue), now) + int64_t{1000} * seconds);
    return true;
}

void CoolingQueues::finishPassed(int64_t now) {
    for (int queue = 1; queue <= m_iOpen; ++queue) {
        if (now > getEnd(queue)) setEnd(queue, 0);
    }
}

int CoolingQueues::choose(int64_t now) const {
    int first = 1;
    for (int queue = 1; queue <= m_iOpen; ++queue) {
        if (takesWork(queue, now)) return queue;
        if (getEnd(queue) < getEnd(first)) first = queue;
    }
    return first;
}

CoolingQueues::Rest CoolingQueues::foresee(int64_t work, int64_t now) const {
    constexpr int64_t kNever = std::numeric_limits<int64_t>::max();
    Rest rest{.next = choose(now), .now = kNever, .then = kNever};
    // A queue takes work as soon as less than the limit is left, however long the work is.
    const auto restOf = [this](int64_t tired) { return std::max<int64_t>(tired - m_lLimit + 1, 0); };
    for (int queue = 1; queue <= m_iOpen; ++queue) {
        const int64_t tired = std::max<int64_t>(getEnd(queue) - now, 0);
        // A chosen queue that is full can't begin the work, so nothing is added and then comes out
        // equal to now.
        const bool works = queue == rest.next && tired < m_lLimit;
        // takesWork asks for strictly less than the limit, hence the + 1 in restOf: with a limit
        // of 1000 and 1500 left, 501 ms must pass.
        rest.now = std::min(rest.now, restOf(tired));
        rest.then = std::min(rest.then, restOf(tired + (works ? work : 0)));
    }
    return rest;
}

int CoolingQueues::getBaseCost(int queue, int64_t now) const {
    const int64_t left = getEnd(queue) - now;
    if (left <= 0) return 0;
    // Two diamonds per 1000 s, rounded up: an hour left gives 7.2, so 8.
    return static_cast<int>(std::min(std::ceil(static_cast<float>(left) / 1000.0f * 0.002f), float{kHighestCost}));
}

int CoolingQueues::getClearCost(int queue, int64_t now) const {
    const int base = getBaseCost(queue, now);
    const int clears = m_oClears.get();
    if (base == 0) return 0;
    // Even a base of 1 is past the cap here, since 1.2 to the power of 32 is about 342.
    if (clears >= kClearsToHighestCost) return kHighestCost;
    // The server's factor has single precision, its power double.
    return static_cast<int>(std::min(std::ceil(base * std::pow(double{1.2f}, clears)), double{kHighestCost}));
}
