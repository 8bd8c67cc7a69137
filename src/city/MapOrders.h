#pragma once

#include "engine/scene/Layer.h"

/// What can be done on one map only: to find the player's own city, a wonder or any other place.
class MapOrders final : public Layer {
public:
    static Ref<MapOrders> create(int rootTag) { return make<MapOrders>(rootTag); }
    bool init(int rootTag);
};
