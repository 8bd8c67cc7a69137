#pragma once

#include "localdb/RowTable.h"
#include "model/city/Building.h"

/// What the tables say of one building type at one level: what reaching it costs and, in the classes below, what it
/// gives.
class Buildings : public Row {
public:
    using Row::Row;

    // Of the type; the same at all levels.
    const std::string& getBuildingName() const;

    const Column<int> getBuildingID = column("ID");
    const Column<int> getBuildingLevel = column("BuildingLevel");
    static constexpr auto kKey = &Buildings::getBuildingLevel;
    const Column<int> getGrainRequire = column("GrainRequire");
    const Column<int> getIronRequire = column("IronRequire");
    /// Seconds.
    const Column<int> getUpgradeTime = column("UpgradeTime");
};

class TownHall final : public Buildings {
public:
    static constexpr const char* kTable = "base_hall";
    using Buildings::Buildings;

    /// The building types that the level unlocks; 0 for none.
    const Column<int> getUnlockID1 = column("UnlockID1");
    const Column<int> getUnlockID2 = column("UnlockID2");
    /// How many seconds of work a queue takes on before it is full.
    const Column<int> getBuildingColdTime = column("BuildingCoolTime");
    const Column<int> getTechColdTime = column("TechCoolTime");
    const Column<int> getTax = column("Tax");
};

class TownStorage final : public Buildings {
public:
    static constexpr const char* kTable = "base_storage";
    using Buildings::Buildings;

    /// The most grain, and the most iron, that a city keeps.
    const Column<int> getStorageMax = column("StorageMax");
};

class TownHouse final : public Buildings {
public:
    static constexpr const char* kTable = "base_house";
    using Buildings::Buildings;

    const Column<int> getPopulationMax = column("PopulationMax");
};

class TownMarket final : public Buildings {
public:
    static constexpr const char* kTable = "base_market";
    using Buildings::Buildings;

    /// The most that may be sold to players, and bought on the black market, in a day.
    const Column<int> getSaleMax = column("SaleMax");
    const Column<int> getBlackBuyMax = column("BlackBuyMax");
};

class TownInfirmary final : public Buildings {
public:
    static constexpr const char* kTable = "base_infirmary";
    using Buildings::Buildings;

    const Column<float> getReduceRecoverSpend = column("ReduceRecoverSpend");
};

class MilitaryWall final : public Buildings {
public:
    static constexpr const char* kTable = "base_wall";
    using Buildings::Buildings;

    const Column<float> getDefenseIncrease = column("DefenseIncrease");
    const Column<float> getBuildIncrease = column("BuildIncrease");
    const Column<int> getDefenseSpace = column("DefenseSpace");
    const Column<int> getPersistence = column("Persistence");
};

class MilitaryFactory final : public Buildings {
public:
    static constexpr const char* kTable = "base_camp";
    using Buildings::Buildings;

    const Column<float> getTraningIncrease = column("TraningIncrease");
};

class TownSeminary final : public Buildings {
public:
    static constexpr const char* kTable = "base_seminary";
    using Buildings::Buildings;
};

// These two have one row, of level 0.

class CentralPlaza final : public Buildings {
public:
    static constexpr const char* kTable = "base_piaza";
    using Buildings::Buildings;
};

class TownTavern final : public Buildings {
public:
    static constexpr const char* kTable = "base_tavern";
    using Buildings::Buildings;
};

class ResourceFactory : public Buildings {
public:
    using Buildings::Buildings;

    const Column<int> getPerHourProduction = column("PerHourProduction");
};

class Farm final : public ResourceFactory {
public:
    static constexpr const char* kTable = "base_farmland";
    using ResourceFactory::ResourceFactory;
};

class Smelter final : public ResourceFactory {
public:
    static constexpr const char* kTable = "base_smeltland";
    using ResourceFactory::ResourceFactory;
};

/// The configuration of a type at a level from 1 to 120; null, and the player is told, when the tables lack it.
Buildings* getBuildings(int type, int level);
/// What a building gives at its level, as in getBuildings<TownHall>(hall); null without a building, too.
template <class T>
const T* getBuildings(const Building* building) {
    return building != nullptr ? dynamic_cast<const T*>(getBuildings(building->getType(), building->getLevel()))
                               : nullptr;
}
/// The lowest wall level with at least this persistence; 120 above them all.
int getWallLevelFromPersistence(int persistence);
