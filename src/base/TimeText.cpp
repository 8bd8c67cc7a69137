/*
 * Writes times and durations as text or as plain numbers. Dates and times of day go through
 * localTime and so follow the device's time zone; durations are merely divided.
 */
#include "base/TimeText.h"

#include <fmt/format.h>

#include <algorithm>
#include <ctime>

#include "base/BMClock.h"

namespace {

std::tm localTime(int64_t millis) {
    const auto seconds = static_cast<time_t>(std::clamp(millis, -kLatestTime, kLatestTime) / 1000);
    std::tm time{};
    localtime_r(&seconds, &time);
    // The C library counts years from 1900 and months from 0. From here on the fields are ready to
    // show, but no longer fit for mktime.
    time.tm_year += 1900;
    time.tm_mon += 1;
    return time;
}

}  // namespace

std::string getFormatDate(int64_t millis) {
    const std::tm time = localTime(millis);
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02},{:03}", time.tm_year, time.tm_mon, time.tm_mday,
                       time.tm_hour, time.tm_min, time.tm_sec, millis % 1000);
}

std::string getTimeFormat(int64_t millis) {
    const std::tm time = localTime(millis);
    return fmt::format("{:02}:{:02}:{:02}", time.tm_hour, time.tm_min, time.tm_sec);
}

int getSecondOfDay(int64_t millis) {
    const std::tm time = localTime(millis);
    return (time.tm_hour * 60 + time.tm_min) * 60 + time.tm_sec;
}

int getTimeTokenByMillis(int64_t millis) {
    const std::tm time = localTime(millis);
    // 5 January 2014 gives 20,140,000 + 100 + 5 = 20140105.
    return time.tm_year * 10'000 + time.tm_mon * 100 + time.tm_mday;
}

std::string formatSecondEx(int64_t seconds) {
    // Hours don't roll over into days: 360,000 seconds give 100:00:00.
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

std::string formatTimeRemain(int64_t millis) {
    // Part of a second is dropped: 1999 ms show as 00:00:01.
    return formatSecondEx(millis / 1000);
}
