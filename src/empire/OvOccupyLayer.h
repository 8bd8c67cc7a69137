#pragma once

#include "engine/scene/Node.h"

/// What the player holds outside of his city: places on the region maps, wild land, and diamond ores.
class OvOccupyLayer final : public Node {
public:
    static Ref<OvOccupyLayer> create(Size size, bool beginsWithWilds) {
        return make<OvOccupyLayer>(size, beginsWithWilds);
    }
    bool init(Size size, bool beginsWithWilds);
};
