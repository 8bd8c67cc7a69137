#pragma once

#include "localdb/Row.h"

/// What a lord of a level may have.
class BaseRoleCfg final : public Row {
public:
    static constexpr const char* kTable = "base_role_cfg";
    using Row::Row;

    const Column<int> getLevel = next();
    static constexpr auto kKey = &BaseRoleCfg::getLevel;
    /// Needed to come here from the level below.
    const Column<int> getExperience = next();
    const Column<int> getExCityCount = next();
    const Column<int> getHeroCount = next();
    const Column<int> getOccupyCityCount = next();
    const Column<int> getOccupyWildCount = next();
    const Column<int> getMapTroopMax = next();
    const Column<int> getUnlockCopyCount = next();
    const Column<int> getCoolingHelpTimes = next();
    const Column<int> getResourceHelpTimes = next();
    const Column<int> getResourceTransCount = next();
    /// The highest open stair of the temple's trial.
    const Column<int> getCharlangeLevel = next();
};
