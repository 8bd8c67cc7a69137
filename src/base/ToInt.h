#pragma once

#include <algorithm>
#include <limits>

/// The whole part of a number: the nearest int where it does not fit, and 0 for what is no number.
inline int toInt(double number) {
    if (number != number) return 0;
    return static_cast<int>(
        std::clamp<double>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
