#pragma once

#include "engine/scene/Layer.h"
#include "model/world/MarchPlan.h"
#include "uikit/Missing.h"

class MenuItem;
class OrderForm;

/// The first step to a march: what the troop does at a node of the map, and how.
class MilitaryInfoLayer final : public Layer {
public:
    static Ref<MilitaryInfoLayer> create(const getMapInfo_NodeInfo& node) { return make<MilitaryInfoLayer>(node); }
    bool init(const getMapInfo_NodeInfo& node);

private:
    /// Scouts only look around.
    void refresh(OrderForm& form);
    void askForMode(OrderForm& form);
    /// For the player's strongest troop; where nobody knows who waits there, he is sent to his scouts.
    void showOdds(OrderForm& form);
    void callNextStep();
    void askBeforeForce();
    /// Why this can't be done here.
    Missing getObstacle(ActionType action) const;
    /// What the chosen action brings or lacks.
    void explain(OrderForm& form);
    void addSelectTroopLyr();

    MarchPlan m_oPlan;
    MenuItem* m_pNext = nullptr;
};
