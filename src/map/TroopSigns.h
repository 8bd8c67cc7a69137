#pragma once

#include "engine/scene/Node.h"

class OwnMarches;

/// Where troops fight on the current land, and where the player's own ones stand.
class TroopSigns final : public Node {
public:
    static Ref<TroopSigns> create() { return make<TroopSigns>(); }
    bool init() override;
    /// A sign isn't seen where he would ride before it.
    void makeWay(const OwnMarches& own) const;

private:
    void refresh();
    void addBattles();
    void eventRefreshTroopIcons();
};
