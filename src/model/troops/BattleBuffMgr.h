#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "model/troops/BattleBuffInUse.h"

/// Keeps the battle props that the player has used: the next troop that marches takes them along.
class BattleBuffMgr : public Object {
public:
    /// Null outside a session.
    static BattleBuffMgr* sharedInstance() { return sm_pInstance.get(); }
    /// Makes the manager when there is none.
    static BattleBuffMgr* createInstance();
    static void purge() { sm_pInstance = nullptr; }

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
    static Ref<BattleBuffMgr> sm_pInstance;

    std::vector<int> m_vecPending;
    std::vector<BattleBuffInUse> m_vecInUse;
};
