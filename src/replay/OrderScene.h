#pragma once

#include "replay/Fighter.h"
#include "uikit/maps/WildLook.h"

/// What an order would look like: some of the player's own men obey it, and one of those who come stands before them,
/// on the ground where they are.
class OrderScene final : public Node {
public:
    struct Side {
        int looks;
        Fighter::Pose pose;
    };
    static Ref<OrderScene> create(const Side& own, const Side& foe, FieldLook ground, Size size) {
        return make<OrderScene>(own, foe, ground, size);
    }
    bool init(const Side& own, const Side& foe, FieldLook ground, Size size);

private:
    void addMan(int looks, Fighter::Pose pose, Point feet, float height, bool isFoe);
};
