#pragma once

#include <vector>

#include "base/SessionSingleton.h"
#include "model/troops/BattleBuffInUse.h"

/// Keeps the battle props that the player has used: the next troop that marches takes them along.
class BattleBuffMgr : public Object, public SessionSingleton<BattleBuffMgr> {
public:
    // Props that wait for a troop.

    void addBattleBuff(int propId);
    bool isBattleBuffExsit(int propId) const;
    void removeAllBattleBuff() { m_vecPending.clear(); }

    // Props that troops hold.

    /// The troop sets out with all that waits.
    void receiveBattleBuff(int64_t troopId);
    /// The troop's consumption was reckoned anew, without what it saves.
    void refreshConsumeWithBattleBuff(int64_t troopId) const;
    /// The troop is back.
    void removeBattleBuff(int64_t troopId);
    const std::vector<BattleBuffInUse>& getBattleBuffInUse() const { return m_vecInUse; }

private:
    std::vector<int> m_vecPending;
    std::vector<BattleBuffInUse> m_vecInUse;
};
