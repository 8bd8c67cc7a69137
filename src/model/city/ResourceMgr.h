#pragma once

#include <algorithm>
#include <cstdint>
#include <map>

#include "base/SessionSingleton.h"
#include "model/city/Produce.h"

class Building;
class Tech;
class Troop;

/// Lets the main city's grain and iron grow second by second, as on the server, and its troops eat.
class ResourceMgr : public Object, public SessionSingleton<ResourceMgr> {
public:
    /// Begins with what the model holds.
    ResourceMgr();

    /// Reckons anew what grows and what is eaten, from what the model holds now.
    void refreshAll();

    // What changed. Bonuses are fractions.

    /// A farm or smelter is new, or has another level.
    void refreshResourceFacCfg(const Building& building);
    void addWildProducePerHour(int wildNodeId);
    void removeWildProduce(int wildNodeId);
    void updateTroopConsume(const Troop& troop);
    /// New soldiers joined the ungrouped ones, who eat so much more in an hour.
    void addConsumeToUngroupTroop(int perHour);
    void deleteTroopConsume(int64_t troopId);
    /// The troop saves a part of what it eats, until it is updated.
    void setTroopConsumeBuff(int64_t troopId, float saved);
    void updateTechIncrease(int techId, float bonus);
    /// A technology of the alliance has another level, or another status. Those that help neither grain nor iron change
    /// nothing.
    void refreshAllianceTech(const Tech& tech);
    /// The ground below the city: feature 1 helps the farms, 2 the smelters, others nothing.
    void updateNodeFeatureIncrease(int feature, float bonus);

    // For an hour, as reckoned in the last second, or when all was reckoned anew.

    int getGrainProduceTotalPerHour() const { return m_oGrain.getFactoriesPerHour(); }
    int getIronProduceTotalPerHour() const { return m_oIron.getFactoriesPerHour(); }
    int getGrainWildProduceTotalPerHour() const { return m_oGrain.getWildPerHour(); }
    int getIronWildProduceTotalPerHour() const { return m_oIron.getWildPerHour(); }
    int getTroopConsumeTotalPerHour() const { return m_iConsumePerHour; }
    /// Less than 0 where the troops eat more than grows.
    int getGrainGainPerHour() const {
        return getGrainProduceTotalPerHour() + getGrainWildProduceTotalPerHour() - getTroopConsumeTotalPerHour();
    }
    /// Until so much grain is gone when each hour brings so much, in seconds; 0 where it lasts for more than a day.
    static int64_t getSecondsToHunger(int64_t grain, int64_t gainPerHour) {
        constexpr int64_t kHour = 3600;
        if (gainPerHour >= 0 || grain >= 24 * -gainPerHour) return 0;
        return std::max<int64_t>(grain * kHour / -gainPerHour, 1);
    }

private:
    void checkTechIncrease();
    void checkNodeFeature();
    void resourceRefresh();
    void refreshConsume();

    Produce m_oGrain;
    Produce m_oIron;
    /// What each troop eats in an hour.
    std::map<int64_t, float> m_mapTroopConsume;
    float m_fConsumePerSecond = 0;
    int m_iConsumePerHour = 0;
};
