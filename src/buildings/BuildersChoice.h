#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

/// Two buildings stand side by side, each with what its next level brings and costs: the player can pay for one of them
/// now. The one that he touches opens.
class BuildersChoice final : public Layer {
public:
    static Ref<BuildersChoice> create() { return make<BuildersChoice>(); }
    bool init() override;

private:
    void addBuilding(Node& panel, const Ref<Building>& building, float x);
    void choose(const Ref<Building>& building);
};
