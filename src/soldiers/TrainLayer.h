#pragma once

#include "engine/scene/Layer.h"
#include "localdb/rows/Soldier.h"
#include "model/city/Building.h"

class CountPicker;
class Label;
class MenuItem;

/// The dialog in which the player sets how many soldiers of a kind he has made, and sees what they cost.
class TrainLayer final : public Layer {
public:
    static Ref<TrainLayer> create(const Ref<Building>& building, const Ref<Soldier>& soldier) {
        return make<TrainLayer>(building, soldier);
    }
    bool init(const Ref<Building>& building, const Ref<Soldier>& soldier);

private:
    void addCosts(Node* panel);
    void eventRefreshLabels();
    void callOk();
    void closeWhenBegun();

    Ref<Building> m_pBuilding;
    Ref<Soldier> m_pSoldier;
    CountPicker* m_pCount = nullptr;
    Label* m_pGrain = nullptr;
    Label* m_pIron = nullptr;
    /// People, or the room on the wall that its defences take.
    Label* m_pSpace = nullptr;
    Label* m_pTime = nullptr;
    MenuItem* m_pOk = nullptr;
};
