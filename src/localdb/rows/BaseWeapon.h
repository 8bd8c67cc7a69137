#pragma once

#include "localdb/Row.h"

/// A piece of equipment. Its attributes grow with each reinforcement.
class BaseWeapon final : public Row {
public:
    static constexpr const char* kTable = "base_weapon";
    using Row::Row;

    // The attributes at a reinforcement level.
    int getAtcNext(int level) const;
    int getDfnNext(int level) const;
    int getCMDNext(int level) const;
    float getSpeedNext(int level) const;

    const Column<int> getId = next();
    static constexpr auto kKey = &BaseWeapon::getId;
    static constexpr bool kLastCounts = true;
    /// The number of its icon.
    const Column<int> getBaseId = next();
    const Column<std::string> getName = next();
    /// The slot that wears it.
    const Column<int> getType = next();
    const Column<int> getQuality = next();
    /// The first piece of its set; 0 for none.
    const Column<int> getSuitType = next();
    const Column<int> getStrengthenLevel = next();
    const Column<int> getInitAtc = next();
    const Column<float> getAtcIncrease = next();
    const Column<int> getInitDfn = next();
    const Column<float> getDfnIncrease = next();
    const Column<int> getInitCMD = next();
    const Column<float> getCMDIncrease = next();
    const Column<int> getInitSpeed = next();
    const Column<float> getSpeedIncrease = next();
    const Column<std::string> getDesc = next();
};
