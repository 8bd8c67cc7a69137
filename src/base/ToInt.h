#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// What the server says may be any number: sums and products of it are reckoned in a wider type and come back here.

/// The nearest int.
constexpr int toInt(int64_t number) {
    return static_cast<int>(
        std::clamp<int64_t>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
/// The whole part of a number: the nearest int where it does not fit, and 0 for what is no number.
inline int toInt(double number) {
    if (number != number) return 0;
    return static_cast<int>(
        std::clamp<double>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
