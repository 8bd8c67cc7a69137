#pragma once

// What kinds of props there are, as their rows tell.

/// They bring soldiers.
inline constexpr int kSoldierProp = 2;
/// Some of them together call a hero.
inline constexpr int kHeroProp = 3;
