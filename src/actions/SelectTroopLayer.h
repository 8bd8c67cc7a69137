#pragma once

#include <span>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"

class MenuItem;
class NamePlate;
class RowList;
class TableCell;

/// Which of the main city's troops sets out.
class SelectTroopLayer final : public Layer {
public:
    /// The last step at once, with the best troop. The list only where nobody can go, or where more soldiers wait at
    /// home than would march and they may be needed.
    static Ref<Layer> create(const MarchPlan& plan);
    /// Whom the player finds chosen; null when nobody can go.
    static Ref<Troop> findBest(const MarchPlan& plan);
    static Ref<Layer> createList(const MarchPlan& plan) { return make<SelectTroopLayer>(plan); }
    bool init(const MarchPlan& plan);

private:
    void refresh();
    /// Those who can go.
    std::span<const Ref<Troop>> getReady() const { return {m_vecTroops.data(), m_uReady}; }
    /// How long those on their way home still need.
    void countDown();
    void fillRow(TableCell* row, int index);
    void fillAwayRow(TableCell* row, const Troop& troop);
    void callTroop(int index);

    void callNextStep();
    /// It is grey while the chosen troop can't go.
    void showNext();
    void callForm();
    /// Whoever was formed for this march goes.
    void takeNewTroop(int64_t newest);

    MarchPlan m_oPlan;
    std::vector<Ref<Troop>> m_vecTroops;
    /// Null when nobody can go.
    Ref<Troop> m_pChosen;
    /// Himself, and not the page for him.
    bool m_bHasChosen = false;
    /// The others are on their way home.
    size_t m_uReady = 0;
    struct Return {
        Weak<NamePlate> plate;
        int64_t millis;
    };
    std::vector<Return> m_vecReturns;
    RowList* m_pList = nullptr;
    MenuItem* m_pNext = nullptr;
    /// Seen where many wait at home who are in no troop.
    MenuItem* m_pForm = nullptr;
    NamePlate* m_pIdle = nullptr;
};
