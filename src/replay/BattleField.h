#pragma once

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "model/battle/BattlePiece.h"
#include "uikit/panels/BattleSides.h"

inline const ItemPiece& getSide(const BattlePiece& piece, BattleSide side) {
    return side == BattleSide::Attack ? piece.attacker : piece.defender;
}

/// A picture of the battlefield in the colours of a side's lord.
inline Ref<Sprite> createInColours(const char* picture, const ItemPiece& side) {
    constexpr int kNobody = 4;
    const int colours = side.roleName.empty() ? kNobody : std::clamp(static_cast<int>(side.house) + 1, 1, kNobody - 1);
    return Sprite::create(formatStr("battle/%s_%d.png", picture, colours));
}

/// Puts a picture, if there is one, into the middle of its frame: so much of the frame's height.
inline void putIntoFrame(Node* frame, const Ref<Sprite>& picture, float share) {
    if (picture == nullptr) return;
    frame->add(picture, {.at = frame->at(0.5f, 0.5f), .scale = share * frame->getHeight() / picture->getHeight()});
}
