#pragma once

#include "engine/scene/Layer.h"

struct BattleCall;

/// Tells at the top of the screen how one of the player's battles went, until he watches it or sends it away. On a page
/// it hides only the title.
class BattleCallLayer final : public Layer {
public:
    static Ref<BattleCallLayer> create(const BattleCall& call) { return make<BattleCallLayer>(call); }
    bool init(const BattleCall& call);
};
