#include "base/BMClock.h"

#include <chrono>

BMClock& BMClock::sharedInstance() {
    static auto* clock = new BMClock;
    return *clock;
}

int64_t BMClock::getMillisClient() const {
    const std::lock_guard lock(m_oLock);
    if (m_oDeviceClock) return m_oDeviceClock();
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

void BMClock::setDeviceClock(std::function<int64_t()> clock) {
    const std::lock_guard lock(m_oLock);
    m_oDeviceClock = std::move(clock);
}

void BMClock::reset() {
    setDeviceClock(nullptr);
    m_lOffset = 0;
}
