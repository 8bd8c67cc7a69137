/*
 * Works out how fast troops march and how long they take. The slowest soldier sets the base speed,
 * which map reading, boots and the wild land raise; hurry then quickens long ways, and
 * getMarchMillis divides the distance by the result. The last function gathers all this for one of
 * the player's troops.
 */
#include "model/world/MarchTime.h"

#include <algorithm>
#include <cmath>

#include "base/NodeId.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/ResearchCost.h"
#include "model/role/Role.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"

namespace {

constexpr int kBoots = 15019;
constexpr int kWingedBoots = 15020;
/// Nobody waits long for his soldiers.
constexpr int kHaste = 4;
/// The robbers around a city are near, and a young lord has no patience at all.
constexpr int kHasteAtHome = 2;
constexpr int kHasteOfYoung = 9;

/// In cells: whoever has farther to go changes horses on the way, and takes no longer.
constexpr double kLongRide = 8;

double getDistance(int from, int to) {
    // The land is ignored: only x and y of both nodes count, in a straight line.
    const NodePlace start = resolve(from);
    const NodePlace end = resolve(to);
    return std::hypot(start.x - end.x, start.y - end.y);
}

int getSlowest(const std::vector<int>& soldierTypes) {
    int slowest = 1000;
    for (const int type : soldierTypes) {
        const Soldier* soldier = rowsOf<Soldier>().find(type);
        // Unknown types are skipped, and a row speed of 0 counts as 1, so that it can't bring the
        // march to a halt. No result exceeds 1000.
        if (soldier != nullptr) slowest = std::min(slowest, std::max(soldier->getSpeed(), 1));
    }
    return slowest;
}

}  // namespace

int getMarchSpeed(const Marchers& marchers, bool isWild) {
    const BaseTech* maps = rowsOf<BaseTech>().find(kMapReading);
    // Effects are in ten-thousandths: level 5 with an effect of 500 gives 0.25.
    const float skill = maps != nullptr ? static_cast<float>(marchers.mapReading * maps->getLevelEffect()) / 10'000 : 0;
    float boots = 0;
    for (const int id : marchers.props) {
        const BaseProperty* prop = rowsOf<BaseProperty>().find(id);
        if (prop != nullptr && (id == kBoots || id == kWingedBoots)) boots += prop->getEffect() / 10'000;
    }
    const int own = getSlowest(marchers.soldierTypes) * kHaste;
    const auto skilled = static_cast<int>(static_cast<float>(own) * (1 + skill));
    const int near = marchers.lordLevel < kExperienced ? kHasteOfYoung : kHasteAtHome;
    // A slowest speed of 10 makes 40, and a skill of 0.25 makes 50. Without boots that is 100 in
    // the wild land at level 20, but 450 at level 10. Each step rounds down.
    return static_cast<int>(static_cast<float>(skilled) * (1 + boots)) * (isWild ? near : 1);
}

int getSiegeMillis(int lordLevel, NodeType place) {
    constexpr int kSiege = 30'000;
    constexpr int kAtWonder = 3000;
    constexpr int kAtOnce = 1500;
    // The level is asked first, so a young lord waits 1500 ms even before a city.
    if (lordLevel < kExperienced) return kAtOnce;
    if (place == NodeType::City) return kSiege;
    return place == NodeType::SmallWonder || place == NodeType::MiddleWonder ? kAtWonder : kAtOnce;
}

int hurry(int speed, int from, int to) {
    // Speed 50 stays 50 up to 8 cells and becomes 100 at 16 cells.
    return static_cast<int>(speed * std::max(getDistance(from, to) / kLongRide, 1.0));
}

int getMarchMillis(int from, int to, int speed) {
    // The speed must be above zero, since it ends up as the divisor.
    return static_cast<int>(getDistance(from, to) * VarMgr::sm_fMarchingRatio * 1000 / hurry(speed, from, to));
}

int getMarchMillis(const Troop& troop, const MarchPlan& plan, const std::vector<int>& props) {
    Marchers marchers{{}, getMyRole()->getLevel(), getTechLevel(kMapReading), props};
    const Ref<const Troop> all = withRecruits(troop);
    for (const Ref<Team>& team : all->getTeamArray()) marchers.soldierTypes.push_back(team->getSoldierType());
    // In the wild land the way starts at the castle's place there, not at the troop's node.
    return getMarchMillis(plan.isWild ? kCastleInWildLand : troop.getNodeId(), plan.node.nodeid(),
                          getMarchSpeed(marchers, plan.isWild));
}
