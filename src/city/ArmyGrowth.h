#pragma once

#include "engine/scene/Node.h"

/// Tells a grown lord by how much his whole army has become stronger, whatever has done it: a star, a lesson, a piece
/// of equipment, a technology or new soldiers.
class ArmyGrowth final : public Node {
public:
    static Ref<ArmyGrowth> create() { return make<ArmyGrowth>(); }
    bool init() override;

private:
    void look();
};
