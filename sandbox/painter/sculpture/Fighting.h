#pragma once

#include <span>

#include "sandbox/painter/sculpture/Acts.h"

/// How soldiers use their arms, each calling in its own way.
namespace sculpture {

// Where the feet stand.
inline constexpr std::array<Vector, 2> kFirm{{{-16, 0, -24}, {16, 0, 26}}};
inline constexpr std::array<Vector, 2> kLunge{{{-14, 0, 38}, {15, 0, -40}}};
inline constexpr std::array<Vector, 2> kApart{{{-22, 0, -4}, {22, 0, 10}}};
inline constexpr std::array<Vector, 2> kTogether{{{-11, 0, 8}, {12, 0, -12}}};
inline constexpr std::array<Vector, 2> kStep{{{-13, 0, -34}, {13, 0, 34}}};

/// Neighbours take them in turns.
using Ways = std::span<const Act>;

/// At rest, or at a blow.
Ways waysOf(Calling calling, bool strikes);
/// Before a blow; those who shoot have drawn their bows.
Ways swingsOf(Calling calling);

}  // namespace sculpture
