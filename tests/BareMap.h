#pragma once

#include "engine/scene/Layer.h"
#include "net/Notices.h"
#include "uikit/ScreenSlides.h"

/// Stands for the region map, and remembers which place it was asked to show.
class BareMap final : public Layer {
public:
    static Ref<BareMap> create() { return make<BareMap>(); }
    bool init() override {
        if (!Layer::init()) return false;
        setTag(iTAG_LAYER_BATTLE_MAP);
        addPopupLayer(this);
        observe(this, "event_locate_coord", [this](int64_t node) { m_lShown = node; });
        return true;
    }
    int64_t m_lShown = 0;
};
