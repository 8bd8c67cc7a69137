/*
 * Reads the device's clocks and derives the server's time. Once the server has told its time, that
 * is the running clock plus a fixed offset, so turning the device's clock doesn't move it.
 */
#include "base/BMClock.h"

#include <ctime>

namespace {

int64_t readClock(clockid_t clock) {
    timespec time{};
    ::clock_gettime(clock, &time);
    // Nanoseconds are cut down to whole milliseconds.
    return int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
}

}  // namespace

BMClock& BMClock::sharedInstance() {
    static auto* clock = new BMClock;
    return *clock;
}

int64_t BMClock::getMillisClient() const {
    const std::lock_guard lock(m_oLock);
    return (m_oDeviceClock ? m_oDeviceClock() : readClock(CLOCK_REALTIME)) + m_lTurned;
}

int64_t BMClock::getMillisRunning() const {
    const std::lock_guard lock(m_oLock);
    return m_oDeviceClock ? m_oDeviceClock() : readClock(CLOCK_BOOTTIME);
}

int64_t BMClock::getMillisServer() const {
    // Read once, so that test and sum use the same value.
    const int64_t offset = m_lOffset;
    return offset != kUntold ? getMillisRunning() + offset : getMillisClient();
}

void BMClock::setDeviceClock(std::function<int64_t()> clock) {
    const std::lock_guard lock(m_oLock);
    m_oDeviceClock = std::move(clock);
}

void BMClock::reset() {
    setDeviceClock(nullptr);
    m_lOffset = kUntold;
    m_lTurned = 0;
}
