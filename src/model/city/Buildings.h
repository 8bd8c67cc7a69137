#pragma once

#include "localdb/Row.h"

/// What the tables say of one building type at one level: its names, what reaching the level costs, and, in the classes
/// below, what the level gives.
class Buildings : public Row {
public:
    using Row::Row;

    const Column<int> getBuildingID = column("ID");
    const Column<std::string> getBuildingName = column("BuildingName");
    const Column<std::string> getBuildingDesc = column("BuildingDesc");
    const Column<int> getBuildingLevel = column("BuildingLevel");
    const Column<int> getGrainRequire = column("GrainRequire");
    const Column<int> getIronRequire = column("IronRequire");
    /// Seconds.
    const Column<int> getUpgradeTime = column("UpgradeTime");
};

class TownHall final : public Buildings {
public:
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
    using Buildings::Buildings;

    /// The most grain, and the most iron, that a city keeps.
    const Column<int> getStorageMax = column("StorageMax");
};

class TownHouse final : public Buildings {
public:
    using Buildings::Buildings;

    const Column<int> getPopulationMax = column("PopulationMax");
};

class TownMarket final : public Buildings {
public:
    using Buildings::Buildings;

    /// The most that may be sold to players, and bought on the black market, in a day.
    const Column<int> getSaleMax = column("SaleMax");
    const Column<int> getBlackBuyMax = column("BlackBuyMax");
};

class TownInfirmary final : public Buildings {
public:
    using Buildings::Buildings;

    const Column<float> getReduceRecoverSpend = column("ReduceRecoverSpend");
};

class MilitaryWall final : public Buildings {
public:
    using Buildings::Buildings;

    const Column<float> getDefenseIncrease = column("DefenseIncrease");
    const Column<float> getBuildIncrease = column("BuildIncrease");
    const Column<int> getDefenseSpace = column("DefenseSpace");
    const Column<int> getPersistence = column("Persistence");
};

class MilitaryFactory final : public Buildings {
public:
    using Buildings::Buildings;

    const Column<float> getTraningIncrease = column("TraningIncrease");
};

class ResourceFactory final : public Buildings {
public:
    using Buildings::Buildings;

    const Column<int> getPerHourProduction = column("PerHourProduction");
};

/// The configuration of a type at a level; null, and the player is told, when the tables lack it.
Ref<Buildings> buildBuildilngs_(int type, int level);
/// The lowest wall level with at least this persistence; 120 above them all.
int getWallLevelFromPersistence_(int persistence);
