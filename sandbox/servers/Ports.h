#pragma once

// Where the servers of this machine listen.

inline constexpr int kAccountPort = 8600;
inline constexpr int kResourcePort = 8601;
inline constexpr int kGamePort = 8602;
