#pragma once

#include "engine/scene/Node.h"

struct BattleVerdict;

/// Unrolls over the field when a battle is over, and tells who has won, and why: on blue when it is the
/// player.
class EndRibbon final : public Node {
public:
    static Ref<EndRibbon> create(const BattleVerdict& verdict, bool isOwn, float roomForWords) {
        return make<EndRibbon>(verdict, isOwn, roomForWords);
    }
    bool init(const BattleVerdict& verdict, bool isOwn, float roomForWords);
};
