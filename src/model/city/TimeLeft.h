#pragma once

#include "base/ToInt.h"

/// How long until a time, as screens count it down. All 0 when it has passed.
struct TimeLeft {
    int hours = 0;
    int minutes = 0;
    int seconds = 0;

    static constexpr TimeLeft ofMillis(int64_t millis) {
        const auto seconds = toInt(std::max<int64_t>(millis, 0) / 1000);
        return {seconds / 3600, seconds % 3600 / 60, seconds % 60};
    }
    constexpr int64_t inSeconds() const { return int64_t{3600} * hours + 60 * minutes + seconds; }
    friend bool operator==(const TimeLeft& left, const TimeLeft& right) = default;
};
