#pragma once

#include "replay/Fighter.h"
#include "uikit/maps/WildLook.h"

/// What an order looks like: some of the player's own men obey it, on the ground where they are.
class OrderScene final : public Node {
public:
    static Ref<OrderScene> create(int looks, Fighter::Pose pose, FieldLook ground, Size size) {
        return make<OrderScene>(looks, pose, ground, size);
    }
    bool init(int looks, Fighter::Pose pose, FieldLook ground, Size size);
};
