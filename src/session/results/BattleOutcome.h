#pragma once

#include <cstdint>

#include "protocol/VLProtocol.pb.h"

class City;

/// What a battle has changed at its place, whoever the player is in it: who holds it now, what was robbed there, and
/// what is left of the walls.
class BattleOutcome {
public:
    using RoleInfo = battleEnd_RoleInfo;
    using TroopInfo = battleEnd_RoleInfo_TroopInfo;

    explicit BattleOutcome(const battleEnd& result);

    /// Tells the model and the maps.
    void apply() const;

    /// Who has taken the place; null for nobody.
    const RoleInfo* getOccupier() const { return m_pOccupier; }
    static int64_t countSurvivors(const TroopInfo& troop);

private:
    void changeHolder() const;
    void turnRebelsOut() const;
    void damageWalls(City& city) const;

    const battleEnd& m_oResult;
    const RoleInfo* m_pOccupier = nullptr;
    bool m_bDefeated = false;
    int64_t m_lSiegeSurvivors = 0;
    int64_t m_lGrain = 0;
    int64_t m_lIron = 0;
};
