#pragma once

#include <vector>

#include "engine/views/TableView.h"
#include "model/troops/Production.h"
#include "soldiers/SoldierItemLayer.h"

/// Kinds of soldiers that a building makes, a cell for each. While one of them is in the making the others wait.
class SoldierList final : public TableView {
public:
    static Ref<SoldierList> create(const Ref<Building>& building, Size size, float cellHeight) {
        return make<SoldierList>(building, size, cellHeight);
    }
    bool init(const Ref<Building>& building, Size size, float cellHeight);

    /// Those for the lowest levels of the building come first.
    void show(std::vector<Ref<Soldier>> kinds, float rate);
    /// These kinds are new, and shine. Gives back the newest.
    int64_t welcome(const std::vector<int64_t>& kinds);
    void scrollTo(int kind);

private:
    /// What the player has changes while he looks, or is away for more.
    void follow();
    std::vector<Shortage> findShortages() const;
    Training* findTraining() const;
    /// The strongest one that he can pay now; null for none, and while something is in the making.
    const Soldier* findNext() const;
    void fillCell(TableCell* cell, int index);

    Ref<Building> m_pBuilding;
    std::vector<Ref<Soldier>> m_vecKinds;
    std::vector<Shortage> m_vecShortages;
    std::vector<int64_t> m_vecNew;
    const Soldier* m_pNext = nullptr;
    float m_fRate = 1;
    float m_fCellHeight = 0;
};
