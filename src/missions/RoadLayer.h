#pragma once

#include "engine/scene/Layer.h"

class Sprite;

/// The steps on the road to the Dawn Tower: what is done, what comes next, how many follow, and the way to the one that
/// can be done now.
class RoadLayer final : public Layer {
public:
    static Ref<RoadLayer> create() { return make<RoadLayer>(); }
    bool init() override;

private:
    /// Below 0 for so many that have no room.
    void addStep(int mission, float y, float height);
    void goOn();

    Sprite* m_pPanel = nullptr;
};
