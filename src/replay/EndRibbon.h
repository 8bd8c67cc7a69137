#pragma once

#include <cstdint>

#include "engine/scene/Node.h"

struct BattleVerdict;

/// How many have fallen in the whole battle.
struct FallenMen {
    int64_t own;
    int64_t foes;
};

/// Unrolls over the field when a battle is over, and tells who has won, and why, and what it has cost
/// both: on blue when it is the player.
class EndRibbon final : public Node {
public:
    static Ref<EndRibbon> create(const BattleVerdict& verdict, bool isOwn, const FallenMen& fallen,
                                 float roomForWords) {
        return make<EndRibbon>(verdict, isOwn, fallen, roomForWords);
    }
    bool init(const BattleVerdict& verdict, bool isOwn, const FallenMen& fallen, float roomForWords);
};
