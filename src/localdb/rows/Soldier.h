#pragma once

#include "localdb/Row.h"

/// A kind of soldier, wall defences included. Costs and values are those of one.
class Soldier final : public Row {
public:
    static constexpr const char* kTable = "base_soldier";
    using Row::Row;

    /// The kind's code.
    const Column<int> getType = next();
    static constexpr auto kKey = &Soldier::getType;
    const Column<std::string> getName = next();
    const Column<std::string> getFeatureName = next();
    /// The house.
    const Column<int> getRaceType = next();
    /// The building that produces the kind, and the level that it needs.
    const Column<int> getPreBuildingID = next();
    const Column<int> getPreBuildingLevel = next();
    const Column<int> getAttackDamage = next();
    const Column<int> getDamage = next();
    const Column<int> getDefendInfantry = next();
    const Column<int> getDefendCavalry = next();
    const Column<int> getDefendArchers = next();
    const Column<int> getDefendMage = next();
    const Column<int> getSpeed = next();
    const Column<int> getPopulation = next();
    const Column<int> getCarry = next();
    const Column<int> getGrainCosts = next();
    const Column<int> getIronCosts = next();
    /// Seconds of production.
    const Column<int> getSecondCosts = next();
    const Column<int> getTreatCosts = next();
    const Column<int> getPersistence = next();
    const Column<int> getPopulationKills = next();
    /// Space on the wall.
    const Column<int> getSpaceCosts = next();
    const Column<bool> getDisposable = next();
    const Column<std::string> getModeID = next();
    const Column<std::string> getIconID = next();
    const Column<std::string> getDesc = next();
};
