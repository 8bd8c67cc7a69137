#pragma once

#include <cstdint>
#include <string>

// Times are server milliseconds. Dates are shown in the device's time zone; the days of the game begin at midnight
// UTC+8.

inline constexpr int64_t kMillisOfDay = 86'400'000;

/// The day of the game that a time falls into, counted from 1970.
constexpr int64_t getGameDay(int64_t millis) {
    const int64_t rest = millis % kMillisOfDay + 28'800'000;
    return millis / kMillisOfDay + (rest < 0 ? -1 : rest / kMillisOfDay);
}
constexpr int64_t getStartOfGameDay(int64_t millis) {
    return getGameDay(millis) * kMillisOfDay - 28'800'000;
}

/// "2014-01-05 09:03:04,007"
std::string getFormatDate(int64_t millis);
/// "09:03:04"
std::string getTimeFormat(int64_t millis);
/// 20140105
int getTimeTokenByMillis(int64_t millis);
/// Since midnight in the device's time zone.
int getSecondOfDay(int64_t millis);

/// "100:00:00"
std::string formatSecondEx(int64_t seconds);
std::string formatTimeRemain(int64_t millis);
