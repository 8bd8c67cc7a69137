/*
 * Lets a lord's grain and iron grow for the time since it was last counted. What factories and
 * occupied wild places bring in an hour, less what his troops eat of the grain, is multiplied by
 * the hours passed. Whole units are earned and fractions wait on the lord for the next call. The
 * rates of the present moment are used for the whole time, so a change counts backwards unless
 * grow runs before it.
 */
#include <cmath>

#include "localdb/NodeMgr.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/city/Buildings.h"
#include "sandbox/world/Lord.h"
#include "sandbox/world/subjects.h"

namespace {

/// What tells grain from iron.
struct Kind {
    int factory;
    int roleTech;
    int allianceTech;
    int nodeFeature;
    int wild;
    const Column<int> BaseVip::*vipBonus;
    /// In percent, for the lords of a land.
    int (getZhuHouInfo::*rulersBonus)() const;
};
// The same formula serves both goods; only these ids, columns and land bonuses differ.
constexpr Kind kGrain{iTYPE_RES_FARM, 14000, 20003, 1, 11, &BaseVip::getGrainIncrease, &getZhuHouInfo::grain};
constexpr Kind kIron{iTYPE_RES_SMELT, 14001, 20004, 2, 12, &BaseVip::getIronIncrease, &getZhuHouInfo::iron};

// A sum of fractions, where 0.1 is a tenth more. Tables count in ten-thousandths, so 500 there
// adds 0.05, while the land's bonus is in percent.
double getBonuses(const Lord& lord, const Kind& kind) {
    double bonuses = lord.getTechBonus(kind.roleTech);
    if (const auto* tech = rowsOf<BaseTechAlliance>().find(kind.allianceTech)) {
        bonuses += lord.getTechLevel(kind.allianceTech) * tech->getLevelEffect() / 10000.0;
    }
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(lord.getCity().nodeid());
    if (node != nullptr && node->additionType == kind.nodeFeature) bonuses += node->additionRate / 10000.0;
    if (lord.getRole().racetype() == static_cast<int>(RaceType::Sidrath)) bonuses += 0.1;
    if (lord.findRuledLand(lord.getRole().allianceid()) != 0) {
        bonuses += (lord.state.getzhuhouinfo().*kind.rulersBonus)() / 100.0;
    }
    if (const BaseVip* vip = rowsOf<BaseVip>().find(lord.getRole().viplevel())) {
        bonuses += (vip->*kind.vipBonus)() / 10000.0;
    }
    return bonuses;
}

/// In an hour.
double getGrown(const Lord& lord, const Kind& kind, int64_t now) {
    double factories = 0;
    for (const auto& building : lord.getLogin().buildinginfo()) {
        if (building.type() != kind.factory) continue;
        const auto* level = dynamic_cast<const ResourceFactory*>(getBuildings(building.type(), building.level()));
        if (level != nullptr) factories += level->getPerHourProduction();
    }
    double wild = 0;
    for (const auto& node : lord.getLogin().wildinfo()) {
        // The last three digits are the level, the three before them the kind: 11005 is kind 11 at
        // level 5, which brings 2 * 25 + 10 = 60.
        const int level = node.basewildid() % 1000;
        const bool isHeld = node.isoccupied() && node.millisborn() + VarMgr::sm_iMaxMillisOfOccupiedWild > now;
        if (isHeld && node.basewildid() % 1'000'000 / 1000 == kind.wild) wild += 2 * level * level + 10;
    }
    // Bonuses raise the factories only: 1000 from them with bonuses of 0.15, and 60 from the wild,
    // make 1210.
    return factories * (1 + getBonuses(lord, kind)) + wild;
}

// In an hour. The injured and the soldiers of the wall eat nothing; 100 men of population 2 eat
// 200, and 300 once they march.
double getEaten(const Lord& lord) {
    double eaten = 0;
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        if (troop.type() == static_cast<int>(TroopType::Injured)) continue;
        const double appetite = troop.status() >= static_cast<int>(TroopStatus::Marching) ? 1.5 : 1;
        for (const TeamInfo& team : troop.teaminfo()) {
            const Soldier* soldier = rowsOf<Soldier>().find(team.soldiertype());
            if (soldier != nullptr && soldier->getPreBuildingID() != iTYPE_MILITARY_WALL) {
                eaten += appetite * team.quantity() * soldier->getPopulation();
            }
        }
    }
    return eaten;
}

// Rounds down below zero too, so what stays is at least 0 and less than 1: -0.25 gives -1 and
// leaves 0.75.
int64_t takeWhole(double& amount) {
    const double whole = std::floor(amount);
    amount -= whole;
    return static_cast<int64_t>(whole);
}

}  // namespace

// The first call only sets the clock. After 2'700 milliseconds it counts two seconds and leaves
// 700 for the next call, so frequent calls lose no time. Grain can shrink when the troops eat more
// than grows.
void grow(Lord& lord, int64_t now) {
    loginToCp& login = lord.getLogin();
    if (!login.has_currenttime()) login.set_currenttime(now);
    const int64_t seconds = (now - login.currenttime()) / 1000;
    if (seconds <= 0) return;
    login.set_currenttime(login.currenttime() + 1000 * seconds);
    const double hours = static_cast<double>(seconds) / 3600;
    lord.grainToCome += hours * (getGrown(lord, kGrain, now) - getEaten(lord));
    lord.ironToCome += hours * getGrown(lord, kIron, now);
    lord.earn({.grain = takeWhole(lord.grainToCome), .iron = takeWhole(lord.ironToCome)});
}
