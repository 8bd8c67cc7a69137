#pragma once

#include "engine/scene/Layer.h"
#include "uikit/ScreenSlides.h"

/// Stands for the city: a place for boxes and toasts, and nothing else.
class BareRoot final : public Layer {
public:
    static Ref<BareRoot> create() { return make<BareRoot>(); }
    bool init() override {
        if (!Layer::init()) return false;
        setTag(iTAG_LAYER_INNER_CITY);
        addPopupLayer(this);
        return true;
    }
};
