#pragma once

#include <string_view>

#include "model/battle/ReportCounts.h"
#include "uikit/panels/ItemCards.h"

// Attackers stand on the left of a battlefield, defenders on the right, in all languages. Places are told as they are
// for attackers.

inline constexpr BattleSide kBothSides[] = {BattleSide::Attack, BattleSide::Defence};

constexpr BattleSide other(BattleSide side) {
    return side == BattleSide::Attack ? BattleSide::Defence : BattleSide::Attack;
}
/// A fraction of a width.
constexpr float mirror(BattleSide side, float x) {
    return side == BattleSide::Attack ? x : 1 - x;
}
/// A way to the right.
constexpr float forward(BattleSide side, float way) {
    return side == BattleSide::Attack ? way : -way;
}

/// The kind whose picture shows a lord's soldiers. Those without a lord serve no house.
inline int getLooks(std::string_view lord, int soldierType) {
    return lord.empty() ? inRags(soldierType) : soldierType;
}
