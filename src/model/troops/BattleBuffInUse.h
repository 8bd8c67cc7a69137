#pragma once

#include <cstdint>

/// A prop whose effect a troop has until it is back.
class BattleBuffInUse {
public:
    BattleBuffInUse(int64_t troopId, int propId) : m_lTroopId(troopId), m_iPropId(propId) {}

    int64_t getBuffTroopId() const { return m_lTroopId; }
    int getBuffIdInUse() const { return m_iPropId; }

private:
    int64_t m_lTroopId;
    int m_iPropId;
};
