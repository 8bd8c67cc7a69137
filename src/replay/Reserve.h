#pragma once

#include "replay/BattleField.h"

/// The men of a side who wait for their turn, far behind those who fight. It sits at its side's edge of the screen, by
/// their feet.
class Reserve final : public Node {
public:
    static Ref<Reserve> create(BattleSide side, Colours colours, const ItemPiece& team) {
        return make<Reserve>(side, colours, team);
    }
    bool init(BattleSide side, Colours colours, const ItemPiece& team);
};
