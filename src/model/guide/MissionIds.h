#pragma once

// Missions of the main line that screens point at.

inline constexpr int kTrainFirstHero = 17003;
inline constexpr int kTrainFirstSoldiers = 17010;
inline constexpr int kFoundFirstTroop = 17013;
inline constexpr int kWinFirstBattle = 17014;
inline constexpr int kJoinAlliance = 17017;
inline constexpr int kRaiseFirstStar = 17038;
inline constexpr int kRegroupTroop = 17121;
