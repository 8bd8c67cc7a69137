#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class BuildUpgradeLayer;

/// Two buildings stand side by side, each with what its next level brings and costs: the player can pay for one of them
/// now. Its button raises it at once; whoever touches the rest of its card sees more of it first.
class BuildersChoice final : public Layer {
public:
    static Ref<BuildersChoice> create() { return make<BuildersChoice>(); }
    bool init() override;

private:
    void addBuilding(Node& panel, const Ref<Building>& building, float x);
    BuildUpgradeLayer* open(const Ref<Building>& building);
};
