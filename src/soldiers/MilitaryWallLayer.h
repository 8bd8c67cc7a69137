#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class SoldierList;

/// The city wall: what it does at its level, and the defences that can be built on it.
class MilitaryWallLayer final : public Layer {
public:
    static Ref<MilitaryWallLayer> create(const Ref<Building>& wall) { return make<MilitaryWallLayer>(wall); }
    bool init(const Ref<Building>& wall);
    /// When the player comes, or comes back, he sees what he can build now.
    void setTouchEnabled(bool enabled) override;

private:
    void refreshCurrEffects();
    void eventRefreshUI();

    Ref<Building> m_pWall;
    Node* m_pEffects = nullptr;
    SoldierList* m_pSoldiers = nullptr;
};
