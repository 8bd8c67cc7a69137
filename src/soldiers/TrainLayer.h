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
    /// What the city has gained meanwhile counts at once.
    void lookAgain();
    void eventRefreshLabels();
    void showLimit();
    void showHaste(int64_t seconds);
    /// Whoever wants more than can be hurried gets as many as can.
    void callHaste(int64_t most);
    void callOk();
    void closeWhenBegun();

    Ref<Soldier> m_pSoldier;
    CountPicker* m_pCount = nullptr;
    int64_t m_lMost = 0;
    int64_t m_lProposed = 0;
    /// Why he can't have more, as soon as he wants them.
    MenuItem* m_pLimit = nullptr;
    /// Grain, iron, and people or the room on the wall.
    PriceRow* m_pPrices = nullptr;
    bool m_bTellsRoom = false;
    Label* m_pTime = nullptr;
    /// What would finish them at once, and whether it does: as he has ticked it, if he has.
    Node* m_pHaste = nullptr;
    bool m_bHastens = false;
    std::optional<bool> m_oWantsHaste;
    MenuItem* m_pOk = nullptr;
    /// And waits for the answer.
    bool m_bAsked = false;
};
