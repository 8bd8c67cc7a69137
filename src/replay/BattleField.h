#pragma once

#include "engine/render/Sprite.h"
#include "model/battle/BattlePiece.h"
#include "uikit/panels/BattleSides.h"

inline const ItemPiece& getSide(const BattlePiece& piece, BattleSide side) {
    return side == BattleSide::Attack ? piece.attacker : piece.defender;
}

/// Puts a picture, if there is one, into the middle of its frame: so much of the frame's height.
inline void putIntoFrame(Node* frame, const Ref<Sprite>& picture, float share) {
    if (picture == nullptr) return;
    frame->add(picture, {.at = frame->at(0.5f, 0.5f), .scale = share * frame->getHeight() / picture->getHeight()});
}
