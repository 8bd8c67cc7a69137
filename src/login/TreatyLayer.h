#pragma once

#include "engine/scene/Layer.h"

/// Shows the user agreement to players who register their account in the game.
class TreatyLayer final : public Layer {
public:
    static Ref<TreatyLayer> create() { return make<TreatyLayer>(); }
    bool init() override;
};
