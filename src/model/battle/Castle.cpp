/*
 * Takes the defender's wall, traps, towers and crossbows from a battle report and looks up their
 * strength in the tables. The constructor settles house, counts and wall level; the two getters
 * look the wall up again by that level. Without wall data in the report they work on an empty
 * message.
 */
#include "model/battle/Castle.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/VarMgr.h"
#include "model/city/Buildings.h"
#include "model/troops/SoldierKinds.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Level 0 means no wall and isn't looked up.
const MilitaryWall* getWallOfLevel(int level) {
    if (level == 0) return nullptr;
    return static_cast<const MilitaryWall*>(getBuildings(iTYPE_MILITARY_WALL, level));
}

}  // namespace

Castle::Castle(const battleEnd& report) {
    battleEnd_WallDefendInfo info;
    if (report.walldefendinfo_size() > 0) {
        info = report.walldefendinfo(0);
        if (!info.has_rolename()) LOG_DEBUG("The wall has no lord");
    }
    if (info.has_rolename()) owner = info.rolename();
    // A missing or unknown house leaves the default, which the soldier ids below then build on.
    if (info.racetype() >= 0 && info.racetype() <= 2 && info.has_racetype()) {
        race = static_cast<RaceType>(info.racetype());
    }
    // House 2 gives 122'000, so its traps are kind 122'400.
    const int house = 120'000 + static_cast<int>(race) * 1000;
    const auto makeDefence = [](int soldierType, int count) {
        const int kills = getWallDefendKills(soldierType);
        return Defence{soldierType, std::max(count, 0), std::max(kills, 0)};
    };
    traps = makeDefence(house + 400, info.trapcount());
    towers = makeDefence(house + 410, info.arrowtowercount());
    crossbows = makeDefence(house + 460, info.crossbowcount());
    const Soldier* tower = rowsOf<Soldier>().find(towers.soldierType);
    towerPersistence = tower != nullptr ? tower->getPersistence() : 0;
    // What endures nothing does not stand.
    if (towerPersistence <= 0) towers.count = 0;
    // A level that the tables lack isn't taken over.
    if (getWallOfLevel(info.walllevel()) != nullptr) wallLevel = info.walllevel();
    LOG_DEBUG("Wall of level %d, traps: %d, towers: %d, crossbows: %d", wallLevel, traps.count, towers.count,
              crossbows.count);
    LOG_DEBUG("House %d, kind of traps: %d, of towers: %d, of crossbows: %d", static_cast<int>(race), traps.soldierType,
              towers.soldierType, crossbows.soldierType);
}

int Castle::getWallPersistence() const {
    const MilitaryWall* wall = getWallOfLevel(wallLevel);
    // -1 tells a missing wall from one with persistence 0.
    return wall != nullptr ? wall->getPersistence() : -1;
}

float Castle::getWallBonus() const {
    const MilitaryWall* wall = getWallOfLevel(wallLevel);
    if (wall == nullptr) return 0;
    // 10'000 in the table becomes 1.0; Corvane's rate comes on top as a factor.
    const float increase = wall->getDefenseIncrease() / 10'000;
    const float bonus = race == RaceType::Corvane ? increase * (VarMgr::sm_fRaceAdditionDfdWall + 1) : increase;
    LOG_DEBUG("wall increase = %f, bonus = %f", increase, bonus);
    return bonus;
}
