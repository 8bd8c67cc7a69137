#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"

class MenuItem;
class RowList;
class TableCell;

/// Which of the main city's troops sets out.
class SelectTroopLayer final : public Layer {
public:
    static Ref<SelectTroopLayer> create(const MarchPlan& plan) { return make<SelectTroopLayer>(plan); }
    bool init(const MarchPlan& plan);

private:
    void refresh();
    /// Until somebody comes home.
    void countDown();
    /// Whom the player finds chosen; null when nobody can go.
    Ref<Troop> getFirst() const;
    void fillRow(TableCell* row, int index);
    void callTroop(int index);

    void callNextStep();
    /// It is grey while the chosen troop can't go.
    void showNext();
    void turnNextStep();

    MarchPlan m_oPlan;
    std::vector<Ref<Troop>> m_vecTroops;
    /// Null when nobody can go.
    Ref<Troop> m_pChosen;
    /// Nobody can go: those who are on their way home are shown.
    bool m_bAreAway = false;
    RowList* m_pList = nullptr;
    MenuItem* m_pNext = nullptr;
};
