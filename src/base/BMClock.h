#pragma once

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <functional>
#include <mutex>

/// The end of the year 9999: no date that is shown lies behind it.
inline constexpr int64_t kLatestTime = 253'402'300'799'999;

/// The game server's time. It runs on from what the server told last, whatever the player makes of the device's clock.
/// All times are milliseconds since 1970-01-01 UTC.
class BMClock {
public:
    static BMClock& sharedInstance();

    /// The device's clock, as the player has set it.
    int64_t getMillisClient() const;
    /// The server's time; the device's own until the server has told it.
    int64_t getMillisServer() const;
    void setMillisServer(int64_t millis) {
        m_lOffset = std::clamp<int64_t>(millis, 0, kLatestTime) - getMillisRunning();
    }

    /// Another clock for the device, in milliseconds; null brings back its own. Nobody reads the old one any more.
    void setDeviceClock(std::function<int64_t()> clock);
    /// Sets the device's clock forward, or back, as a player can. No time passes.
    void turnDeviceClock(int64_t millis) { m_lTurned += millis; }
    void reset();

private:
    static constexpr int64_t kUntold = INT64_MIN;

    /// Counts the device's sleep too, and can't be set.
    int64_t getMillisRunning() const;

    /// Held while the device's clock is read: other threads date their log lines with it.
    mutable std::mutex m_oLock;
    std::function<int64_t()> m_oDeviceClock;
    // Written on the main thread, and read by the receive thread for the dates in the log.
    std::atomic<int64_t> m_lOffset{kUntold};
    std::atomic<int64_t> m_lTurned{0};
};

inline int64_t getMillisClient() {
    return BMClock::sharedInstance().getMillisClient();
}
inline int64_t getMillisServer() {
    return BMClock::sharedInstance().getMillisServer();
}
