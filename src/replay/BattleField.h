#pragma once

#include "engine/render/Sprite.h"
#include "model/battle/BattlePiece.h"
#include "model/battle/ReportCounts.h"
#include "uikit/panels/ItemCards.h"

// Attackers stand on the left of the screen, defenders on the right. Places are told as they are for attackers.

inline constexpr BattleSide kBothSides[] = {BattleSide::Attack, BattleSide::Defence};

inline const ItemPiece& getSide(const BattlePiece& piece, BattleSide side) {
    return side == BattleSide::Attack ? piece.attacker : piece.defender;
}
/// The kind whose picture shows a team's soldiers. Who has no lord serves no house.
inline int getLooks(const ItemPiece& side, int soldierType) {
    return side.roleName.empty() ? inRags(soldierType) : soldierType;
}
/// A fraction of a width.
constexpr float mirror(BattleSide side, float x) {
    return side == BattleSide::Attack ? x : 1 - x;
}
/// A way to the right.
constexpr float forward(BattleSide side, float way) {
    return side == BattleSide::Attack ? way : -way;
}

/// Puts a picture, if there is one, into the middle of its frame: so much of the frame's height.
inline void putIntoFrame(Node* frame, const Ref<Sprite>& picture, float share) {
    if (picture == nullptr) return;
    frame->add(picture, {.at = frame->at(0.5f, 0.5f), .scale = share * frame->getHeight() / picture->getHeight()});
}
