#pragma once

#include "engine/scene/Layer.h"

/// Stands for the city: a place for boxes and toasts, and nothing else.
class BareRoot final : public Layer {
public:
    static Ref<BareRoot> create() { return make<BareRoot>(); }
    bool init() override;
};
