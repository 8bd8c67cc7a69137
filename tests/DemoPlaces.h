#pragma once

#include <cstdint>

// Where the demo player and his neighbours live: land, column and row.

inline constexpr int kHome = 2'121'136;
inline constexpr int kTilda = 2'124'136;
inline constexpr int kBertram = 2'123'129;
inline constexpr int kOsric = 2'127'136;

inline constexpr int64_t kMarenId = 1001;
inline constexpr int64_t kOsricId = 1004;
