#pragma once

#include "engine/scene/Layer.h"

struct BattleCall;

/// Tells below the bar of a city or a map that one of the player's battles is over, until he watches it or sends it
/// away.
class BattleCallLayer final : public Layer {
public:
    static Ref<BattleCallLayer> create(const BattleCall& call) { return make<BattleCallLayer>(call); }
    bool init(const BattleCall& call);
};
