#pragma once

#include <optional>

#include "engine/scene/Layer.h"
#include "localdb/rows/Soldier.h"

class CountPicker;
class Label;
class PriceRow;
class MenuItem;

/// The dialog in which the player sets how many soldiers of a kind he has made, and sees what they cost.
class TrainLayer final : public Layer {
public:
    static Ref<TrainLayer> create(const Ref<Soldier>& soldier) { return make<TrainLayer>(soldier); }
    bool init(const Ref<Soldier>& soldier);

private:
    /// Why he can't have so many, and the way that mends it.
    void addLimit(Node* panel, int64_t tooMany);
    void addCosts(Node* panel);
    void eventRefreshLabels();
    void showHaste(int64_t seconds);
    /// Whoever wants more than can be hurried gets as many as can.
    void callHaste(int64_t most);
    void callOk();
    void closeWhenBegun();

    Ref<Soldier> m_pSoldier;
    CountPicker* m_pCount = nullptr;
    int64_t m_lMost = 0;
    PriceRow* m_pPrices = nullptr;
    /// People, or the room on the wall that its defences take, and time.
    PriceRow* m_pNeeds = nullptr;
    /// What would finish them at once, and whether it does: as he has ticked it, if he has.
    Node* m_pHaste = nullptr;
    bool m_bHastens = false;
    std::optional<bool> m_oWantsHaste;
    /// What the new soldiers eat.
    Label* m_pUpkeep = nullptr;
    MenuItem* m_pOk = nullptr;
    /// And waits for the answer.
    bool m_bAsked = false;
};
