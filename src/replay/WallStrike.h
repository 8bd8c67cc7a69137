#pragma once

#include <optional>
#include <vector>

#include "model/battle/BattlePiece.h"

/// What the player's wall does to those who come to his gate, before anybody fights there.
struct WallStrike {
    /// All who have come, before the first of them fell.
    ItemPiece comers;
    int fallen = 0;
    /// The kind of the ballistas on it; 0 for none.
    int ballista = 0;
};
/// Takes that out of the battle. What ballistas do later counts for those who fight before them. Nothing where the wall
/// does nothing, or needs nobody else.
std::optional<WallStrike> takeWallStrike(std::vector<BattlePiece>& battle);
