#include "base/BMClock.h"

#include <chrono>

BMClock& BMClock::sharedInstance() {
    static auto* clock = new BMClock;
    return *clock;
}

int64_t BMClock::getMillisClient() const {
    if (m_oDeviceClock) return m_oDeviceClock();
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}
