#pragma once

#include "engine/scene/Layer.h"

/// All that the player has, on three pages: his stores, the soldiers of his city, and what he holds outside of it.
class OvMainLayer final : public Layer {
public:
    /// Pages count from 1.
    static Ref<OvMainLayer> create(int page) { return make<OvMainLayer>(page); }
    bool init(int page);
};
