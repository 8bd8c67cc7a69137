#pragma once

#include "engine/scene/Node.h"
#include "model/troops/Troop.h"

class TableCell;

/// Who serves the main city: the heroes and soldiers that no troop has taken, and the troops.
class OvMilitaryLayer final : public Node {
public:
    static Ref<OvMilitaryLayer> create(Size size) { return make<OvMilitaryLayer>(size); }
    bool init(Size size);

private:
    /// Gives back where the views below may begin.
    float addNumbers();
    void addFreeForces(Node* page);
    void addTroops(Node* page);
    void fillTroop(TableCell* row, int index);

    std::vector<Ref<Troop>> m_vecTroops;
};
