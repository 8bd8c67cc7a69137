#pragma once

#include <cstdint>
#include <map>

/// How one resource grows: what its sources give in an hour, and the part of a unit that is still to come.
class Produce {
public:
    void setFactory(int64_t buildingId, int64_t perHour) { m_mapFactories[buildingId] = perHour; }
    void setWild(int nodeId, int perHour) { m_mapWild[nodeId] = perHour; }
    bool removeWild(int nodeId) { return m_mapWild.erase(nodeId) != 0; }

    // Bonuses of the factories, as fractions.
    float m_fRoleTech = 0;
    float m_fAllianceTech = 0;
    float m_fNodeFeature = 0;

    /// What it gives in an hour with these bonuses.
    void reckon(float allBonuses);
    /// One second passes: the whole units that it brings, or takes when more is eaten than grows. Without any source
    /// nothing is eaten either.
    int grow(float allBonuses, float eaten);

    int getFactoriesPerHour() const { return m_iFactoriesPerHour; }
    int getWildPerHour() const { return m_iWildPerHour; }

private:
    std::map<int64_t, int64_t> m_mapFactories;
    std::map<int, int> m_mapWild;
    float m_fRemainder = 0;
    int m_iFactoriesPerHour = 0;
    int m_iWildPerHour = 0;
};
