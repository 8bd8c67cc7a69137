#pragma once

#include "friends/SidekickLayer.h"

/// The player's enemies. Whoever is taken off this list is still at war with him.
class EnemyLayer final : public SidekickLayer {
public:
    static Ref<EnemyLayer> create() { return make<EnemyLayer>(); }
    bool init() override;
};
