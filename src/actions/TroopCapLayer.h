#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"

class MenuItem;

/// The buttons above one of the player's troops that marches over the map: to call it back, and to look at it.
class TroopCapLayer final : public Layer {
public:
    /// Null for a troop that doesn't march.
    static Ref<TroopCapLayer> create(int64_t troopId) { return make<TroopCapLayer>(troopId); }
    bool init(int64_t troopId);

private:
    MenuItem* addButton(Node* panel, Text caption, float x, const Callback<>& act);
    void refresh();
    void reqActionWithdraw();
    void callInfo();

    int64_t m_lTroopId = 0;
    MenuItem* m_pWithdraw = nullptr;
};
