#pragma once

#include "engine/scene/Node.h"

/// Where troops fight on the current land, and where the player's own ones stand.
class TroopSigns final : public Node {
public:
    static Ref<TroopSigns> create() { return make<TroopSigns>(); }
    bool init() override;

private:
    void refresh();
    void addBattles();
    void eventRefreshTroopIcons();
};
