#pragma once

#include "engine/scene/Layer.h"

/// What can be done on one map only: to find the player's own city, a wonder or any other place. Clocks below it tell
/// who is on his way.
class MapOrders final : public Layer {
public:
    static Ref<MapOrders> create(int rootTag) { return make<MapOrders>(rootTag); }
    bool init(int rootTag);
};
