#pragma once

#include "engine/scene/Layer.h"

/// The missions: that of the main line, and those of the day.
class MissionMainLayer final : public Layer {
public:
    static Ref<MissionMainLayer> create() { return make<MissionMainLayer>(); }
    bool init() override;
};
