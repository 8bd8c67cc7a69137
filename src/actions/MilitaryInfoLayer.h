#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/world/MarchPlan.h"

class OrderForm;

/// The first step to a march: what the troop does at a node of the map, and how.
class MilitaryInfoLayer final : public Layer {
public:
    static Ref<MilitaryInfoLayer> create(const getMapInfo_NodeInfo& node) { return make<MilitaryInfoLayer>(node); }
    bool init(const getMapInfo_NodeInfo& node);

private:
    /// Scouts only look around.
    void askForMode(OrderForm& form);
    /// For the player's strongest troop; where nobody knows who waits there, he is sent to his scouts.
    void showOdds(OrderForm& form);
    void callNextStep();
    void askBeforeForce();
    /// The text that tells why this can't be done here; 0 when it can.
    Text getRefusal() const;
    void addSelectTroopLyr();

    MarchPlan m_oPlan;
};
