#pragma once

#include <algorithm>
#include <string_view>

#include "base/Format.h"
#include "model/ModelTypes.h"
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

/// A picture of the battlefield in the colours of a lord's house. Those without a lord have none.
inline Ref<Sprite> createInColours(const char* picture, std::string_view lord, RaceType house) {
    constexpr int kNobody = 4;
    const int colours = lord.empty() ? kNobody : std::clamp(static_cast<int>(house) + 1, 1, kNobody - 1);
    return Sprite::create(formatStr("battle/%s_%d.png", picture, colours));
}

/// The kind whose picture shows a lord's soldiers. Those without a lord serve no house.
inline int getLooks(std::string_view lord, int soldierType) {
    return lord.empty() ? inRags(soldierType) : soldierType;
}
