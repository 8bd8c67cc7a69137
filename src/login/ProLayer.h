#pragma once

#include "engine/scene/Layer.h"

/// Shows the user agreement to players who register before a game.
class ProLayer final : public Layer {
public:
    static Ref<ProLayer> create() { return make<ProLayer>(); }
    bool init() override;
};
