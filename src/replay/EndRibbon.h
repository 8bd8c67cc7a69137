#pragma once

#include "engine/scene/Node.h"

struct BattleVerdict;

/// Unrolls over the field when a battle is over, and tells who has won, and why. At pace 2 it opens twice as fast.
class EndRibbon final : public Node {
public:
    static Ref<EndRibbon> create(const BattleVerdict& verdict, float roomForWords, float pace) {
        return make<EndRibbon>(verdict, roomForWords, pace);
    }
    bool init(const BattleVerdict& verdict, float roomForWords, float pace);
};
