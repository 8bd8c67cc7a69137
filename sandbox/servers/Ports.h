#pragma once

// Where the servers of this machine listen.

inline constexpr int kAccountPort = 8600;
inline constexpr int kResourcePort = 8601;
inline constexpr int kGamePort = 8602;

/// How many times as fast as the real time the servers' clock runs where nobody plays but the robot.
inline constexpr int kTourPace = 4;
