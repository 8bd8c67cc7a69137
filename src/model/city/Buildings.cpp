/*
 * Finds the configuration row for a building type and level. Each type has its own table and row
 * class, so a list of pairs leads from the type code to a function that searches the right table
 * and returns the row as its common base class. The typed getBuildings in the header builds on
 * this and casts the result back.
 */
#include "model/city/Buildings.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Search.h"
#include "engine/io/MessageBox.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/ModelTypes.h"

namespace {

template <class T>
Buildings* findLevel(int level) {
    return rowsOf<T>().find(level);
}
template <class T>
Buildings* findOnly(int /*level*/) {
    // The single row has key 0, so these types give the same row at each level.
    return rowsOf<T>().find(0);
}

// A type without an entry here is treated as lacking configuration, even if its table exists.
constexpr std::pair<int, Buildings* (*)(int level)> kTypes[] = {
    {iTYPE_TOWN_HALL, findLevel<TownHall>},
    {iTYPE_TOWN_STORAGE, findLevel<TownStorage>},
    {iTYPE_TOWN_HOUSE, findLevel<TownHouse>},
    {iTYPE_TOWN_MARKET, findLevel<TownMarket>},
    {iTYPE_TOWN_SEMINARY, findLevel<TownSeminary>},
    {iTYPE_TOWN_INFIRMARIES, findLevel<TownInfirmary>},
    {iTYPE_TOWN_PLAZA, findOnly<CentralPlaza>},
    {iTYPE_TOWN_TAVERN, findOnly<TownTavern>},
    {iTYPE_MILITARY_WALL, findLevel<MilitaryWall>},
    {iTYPE_MILITARY_CAMP, findLevel<MilitaryFactory>},
    {iTYPE_RES_FARM, findLevel<Farm>},
    {iTYPE_RES_SMELT, findLevel<Smelter>},
};

constexpr int kHighestLevel = 120;

}  // namespace

const std::string& Buildings::getBuildingName() const {
    // Static, because the method returns a reference that must outlive the call.
    static const std::string none;
    const BaseBuilding* type = rowsOf<BaseBuilding>().find(getBuildingID());
    return type != nullptr ? type->getBuildingName() : none;
}

Buildings* getBuildings(int type, int level) {
    // A level outside the range, such as 0, gives null with only a log line; the message to the
    // player is kept for gaps in the tables.
    if (level < 1 || level > kHighestLevel) {
        LOG_DEBUG("illegal grade argument :%d", level);
        return nullptr;
    }
    const auto* found =
        std::find_if(std::begin(kTypes), std::end(kTypes), [type](const auto& t) { return t.first == type; });
    Buildings* buildings = found != std::end(kTypes) ? found->second(level) : nullptr;
    // The type also needs its row in BaseBuilding, from which getBuildingName takes the name.
    if (buildings == nullptr || rowsOf<BaseBuilding>().find(type) == nullptr) {
        LOG_ERROR("No configuration of building %d at level %d", type, level);
        showNativeMessage("Error", "没有获取到建筑配置,请检查数据库!");
        return nullptr;
    }
    return buildings;
}

int getWallLevelFromPersistence(int persistence) {
    // Taking the first match relies on rows that run from the lowest level up. If levels 1, 2 and
    // 3 had 100, 200 and 300, a persistence of 150 would give level 2.
    const MilitaryWall* wall = findFirst(rowsOf<MilitaryWall>().getRows(), [persistence](const MilitaryWall& level) {
        return level.getPersistence() >= persistence;
    });
    return wall != nullptr ? wall->getBuildingLevel() : kHighestLevel;
}
