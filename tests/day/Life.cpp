/*
 * Plays a lord's day as separate steps, which ask the client's model whether something can be
 * begun and then send the order. An order usually carries a callback from hear(), which files a
 * refusal as text, and await() then counts it and waits for the reply. Because of that wait, the
 * next check reads the model after the reply. Targets for troops are looked up in the World, and a
 * counter that lives as long as the object moves march() along its table of errands.
 */
#include "tests/day/Life.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NodeId.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/HallOrders.h"
#include "model/city/Research.h"
#include "model/city/ResearchCost.h"
#include "model/city/Upgrade.h"
#include "model/city/UpgradeCost.h"
#include "model/role/Role.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierTraining.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/troops/TroopPlan.h"
#include "model/world/MarchPlan.h"
#include "model/world/SetOut.h"
#include "model/world/WildNode.h"
#include "net/Request.h"
#include "robot/Robot.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// form() adds no more bands once this many normal troops exist.
constexpr int kTroops = 4;

// Where troops go. 0 where there is no such place.

int getCityOf(World& world, const char* lord) {
    // The result is used at once, so the world must hold a lord of this name.
    return world.findLord([lord](const Lord& one) { return one.getRole().name() == lord; })->getCity().nodeid();
}
int findOsric(World& world) {
    return getCityOf(world, "Osric");
}
int findTilda(World& world) {
    return getCityOf(world, "Tilda");
}
int findWildLand(World& /*world*/) {
    const auto& nodes = getMyCity()->getWildNodeArray();
    // The first unoccupied one in list order is taken; an empty or fully occupied list gives 0.
    const auto found = std::ranges::find_if(nodes, [](const Ref<WildNode>& wild) { return !wild->getIsOccupied(); });
    return found != nodes.end() ? (*found)->getNodeId() : 0;
}
/// The first one on the way east.
int findVillage(World& world) {
    // The last three digits of a node id are y and the three before them x, so adding 1000 moves
    // one column east in the same row: 2127140 becomes 2128140.
    for (int nodeId = getNodeIdOfMyCity() + 1000; resolve(nodeId).x < 250; nodeId += 1000) {
        const Goal goal = findGoal(world, *world.findLord(getMyRoleId()), nodeId);
        // A village qualifies if it has neither an owner nor an occupier, so that Occupy has a
        // free target.
        if (goal.type == NodeType::Village && goal.owner == nullptr && findOccupier(world, nodeId) == nullptr)
            return nodeId;
    }
    return 0;
}
int findBoss(World& world) {
    const NodePlace home = resolve(getNodeIdOfMyCity());
    // Searches 60 columns by 30 rows, column by column. With home at x 127 that is x 97 to 156,
    // and the westernmost boss wins, then the one with the lowest y.
    for (int x = home.x - 30; x < home.x + 30; ++x) {
        for (int y = home.y; y < home.y + 30; ++y) {
            const int nodeId = combine(home.land, x, y);
            if (isBossAt(world, nodeId, *world.findLord(getMyRoleId()))) return nodeId;
        }
    }
    return 0;
}

// The finder is a plain function pointer, which keeps the tables constexpr; a lambda put here must
// therefore capture nothing.
struct Errand {
    ActionType action;
    int (*find)(World& world);
};
constexpr Errand kErrands[] = {{ActionType::Trial, findWildLand},
                               {ActionType::Rob, findOsric},
                               {ActionType::Garrison, findTilda},
                               {ActionType::Occupy, findVillage},
                               {ActionType::Attack, findOsric}};
constexpr Errand kHunt{ActionType::Attack, findBoss};
constexpr Errand kScouting{ActionType::Scout, findOsric};
constexpr Errand kWayHome{ActionType::Garrison, [](World& /*world*/) { return getNodeIdOfMyCity(); }};

// The order of the tests matters: a troop that is away goes home before anything else, and spies
// scout even when a boss is near. findBoss() serves just as a test here, and march() calls the
// finder again for the node. Without a boss the index wraps round the table: index 7 of five
// errands gives entry 2, the garrison at Tilda's. The references point to constants, so they stay
// valid.
const Errand& getErrand(World& world, const Troop& troop, size_t index) {
    if (!TroopHelper::isTroopAtHome(troop)) return kWayHome;
    if (TroopHelper::isTroopContainsSpy(troop)) return kScouting;
    return findBoss(world) != 0 ? kHunt : kErrands[index % std::size(kErrands)];
}

}  // namespace

Callback<int> Life::hear(const std::string& order) {
    // The order's text is captured by value, because the caller's temporary string is gone when
    // the reply comes.
    return {&m_oOwner, [this, order](int status) { note(order, status); }};
}

void Life::note(const std::string& order, int status) {
    if (status != iSUCCESS) m_oStrRefusals += formatStr("%s: %d\n", order, status);
}

void Life::await() {
    // Counts what was sent, whether it is accepted or refused.
    ++m_iOrders;
    m_rRobot.awaitReply();
}

void Life::build() {
    if (!CoolingManager::sharedInstance()->buildQueueIsFree()) return;
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    Ref<Building> lowest;
    for (const Ref<Building>& building : getMyCity()->getBuildingArray()) {
        // The hall's own level is the limit, so the hall itself can't pass this test.
        const bool canRise = building->getType() != iTYPE_TOWN_PLAZA && building->getLevel() < hall->getLevel();
        // The strict comparison keeps the first of equals: levels 4, 3, 3 under a hall of 6 give
        // the first 3.
        if (canRise && (lowest == nullptr || building->getLevel() < lowest->getLevel())) lowest = building;
    }
    // Nothing to raise and no known cost both end as nullopt, so one test below covers them.
    const auto cost = lowest != nullptr ? getUpgradeCost(*lowest) : std::nullopt;
    if (!cost || cost->grain > getMyCity()->getTotalGrain() || cost->iron > getMyCity()->getTotalIron()) return;
    raiseBuilding(lowest, {}, hear(formatStr("upgrade %lld", lowest->getId())));
    await();
}

void Life::research() {
    if (!CoolingManager::sharedInstance()->techQueneIsFree()) return;
    const Building* seminary = CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY);
    for (int techId = 14000; techId < 14010; ++techId) {
        const auto cost = getResearchCost(techId);
        const Role& role = *getMyRole();
        // Without a cost this falls back to exploit, which does no harm since the next line tests
        // cost before it reads the amount.
        const int held = cost && cost->type == RsType::Coin ? role.getCoin() : role.getExploit();
        if (!cost || cost->amount > held || getTechLevel(techId) >= seminary->getLevel()) continue;
        raiseTech(techId, *seminary, false, hear(formatStr("research %d", techId)));
        // Leaves after the first technology that qualifies, so lower ids go first and one call
        // starts at most one.
        return await();
    }
}

void Life::train() {
    constexpr int kKinds[] = {121030, 121040, 121050, 121400};
    for (const int type : kKinds) {
        const Soldier& soldier = *rowsOf<Soldier>().find(type);
        const auto& trainings = getMyCity()->getTrainingArray();
        const bool isTrained = std::ranges::any_of(
            trainings, [type](const Ref<Training>& training) { return training->getSoldierType() == type; });
        // At most 30 are ordered, however many the stores would allow.
        const int quantity = std::min(getMostProduced(soldier), 30);
        const Building* building = CityHelper::getBuildingByType(soldier.getPreBuildingID());
        if (isTrained || quantity <= 0 || building->getLevel() < soldier.getPreBuildingLevel()) continue;
        produceSoldiers(*building, soldier, quantity, hear(formatStr("train %d", type)));
        return await();
    }
}

void Life::heal() {
    const Building* infirmary = CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES);
    const auto price = getTreatAllPrice(*infirmary);
    if (!price || price->coins <= 0 || price->coins > getMyRole()->getCoin()) return;
    treatAll(*infirmary, false, hear("heal"));
    await();
}

void Life::levy() {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Sends the order and waits, so the forced levy below is judged after the reply to the
    // ordinary one; a single call may thus send two orders. The reply also brings coins, so
    // hear(), which takes a status alone, doesn't fit.
    const auto order = [this](bool isForced) {
        levyTaxes(*CityHelper::getBuildingByType(iTYPE_TOWN_HALL), isForced,
                  {&m_oOwner, [this](int status, int /*coins*/) { note("levy", status); }});
        await();
    };
    if (cooling.getLevyCount().count > 0) order(false);
    if (cooling.getForceLevyTimes() < getMyBaseVip()->getCountLevy()) order(true);
}

void Life::form() {
    if (TroopHelper::getAllNormalTroopCount() >= kTroops) return;
    const Ref<City> city(getMyCity());
    // Named after the robot's clock in whole seconds: 125999 ms gives "Band 125".
    TroopPlan plan{.name = formatStr("Band %lld", m_rRobot.getMillis() / 1000)};
    for (const Ref<Team>& team : TroopHelper::getTroopUngrouped(city.get())->getTeamArray()) {
        const int type = team->getSoldierType();
        // Takes a quarter of each large team, rounded down, and leaves the rest at home for later
        // bands: 40 give 10, 250 give 62, and 39 are left alone.
        if (SoldierKind{type}.isFighter() && team->getQuantity() >= 40) plan.soldiers[type] = team->getQuantity() / 4;
    }
    if (plan.soldiers.empty()) return;
    formTroop(city, plan, hear("form"));
    await();
}

void Life::march() {
    // Walks a copy of the list, since replies awaited inside the loop may change the city's own.
    const std::vector<Ref<Troop>> troops = getMyCity()->getTroopArray();
    for (const Ref<Troop>& troop : troops) {
        if (troop->getType() != TroopType::Formed || !isAtRest(*troop)) continue;
        // The counter moves on for each resting troop, even if it is sent home or finds no target,
        // so the next troop tries another errand.
        const Errand& errand = getErrand(m_rWorld, *troop, m_iErrand++);
        const int nodeId = errand.find(m_rWorld);
        if (nodeId == 0) continue;
        const Goal goal = findGoal(m_rWorld, *m_rWorld.findLord(getMyRoleId()), nodeId);
        MarchPlan plan{.action = errand.action, .isWild = isWildLand(nodeId)};
        plan.node.set_nodeid(nodeId);
        plan.node.set_cityname(goal.name);
        const std::string order = formatStr("march of %s to %d for %d", troop->getName(), nodeId, errand.action);
        setOut(*troop, plan, hear(order));
        await();
    }
}

void Life::lookAround() {
    // No callback from hear() goes along, so this request adds nothing to the refusals through
    // note().
    request(&m_oOwner, "getWildMapInfo", {getMyRoleId(), getMyCity()->getId()}, {.wait = false});
    await();
}
