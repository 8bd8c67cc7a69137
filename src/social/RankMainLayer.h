#pragma once

#include "engine/scene/Layer.h"

/// The rankings of lords, heroes and alliances, a tab for each.
class RankMainLayer final : public Layer {
public:
    static Ref<RankMainLayer> create() { return make<RankMainLayer>(); }
    bool init() override;
};
