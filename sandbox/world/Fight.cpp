/*
 * Settles battles for places and at city gates by writing both sides into a battleEnd report,
 * having decideBattle fill in its outcome, and then carrying that outcome into the lords' own
 * data. The report is the shared state: troops are matched to it by name, teams by id and lords by
 * role id. Infirmary teams get their ids before the fallen are buried, and the fallen are buried
 * before robbers load their carts, so the dead carry nothing. The two forecasts build the same
 * sort of report and read the result, but bury nobody and take nothing.
 */
#include "sandbox/world/Fight.h"

#include <cmath>
#include <set>
#include <utility>

#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseTrial.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/battle/BattleType.h"
#include "model/battle/ReportCounts.h"
#include "model/guide/MissionIds.h"
#include "model/shop/Bounty.h"
#include "model/troops/SoldierKinds.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/WildLand.h"
#include "model/world/WildLoot.h"
#include "model/world/WildNode.h"
#include "model/world/Wonders.h"
#include "model/world/WorldBoss.h"
#include "sandbox/world/Battle.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using RoleReport = battleEnd::RoleInfo;
using TroopReport = battleEnd::RoleInfo::TroopInfo;

/// The injured live on.
constexpr double kInjured = 0.8;
/// All but farms and mines.
bool isRobbed(const loginToCp::WildInfo& wild) {
    // The id without its millions holds the kind in its thousands and the level in its last three
    // digits: 1021005 gives 21005, thus kind 21, which is robbed. Kind 19 would be kept.
    return wild.basewildid() % 1'000'000 / 1000 >= 20;
}

/// Robbers find no more than this part of what there is.
constexpr int kHiddenPart = 4;

// A lord has one entry in a report however many troops he brings, so a second call returns the
// first entry and copies no technology again. The role id set here is what findLord later goes by
// to bring the losses home.
RoleReport& getRole(battleEnd& report, const Lord& lord) {
    const auto isHim = [&lord](const RoleReport& one) { return one.roleid() == lord.getId(); };
    if (RoleReport* known = findIn(report.mutable_roleinfo(), isHim)) return *known;
    RoleReport& role = *report.add_roleinfo();
    role.set_rolename(lord.getRole().name());
    role.set_rolealiace(lord.getRole().alliancename());
    role.set_roleid(lord.getId());
    role.set_racetype(lord.getRole().racetype());
    for (const auto& tech : lord.getLogin().techinfo()) {
        auto* known = role.add_techinfo();
        known->set_techid(tech.techid());
        known->set_level(tech.techlevel());
    }
    return role;
}

// A troop whose hero id fits none of the lord's heroes gets no entry, so troops without a hero can
// be passed in as they are. Weapons are kept in one list for all heroes and are picked by the hero
// who wears them.
void addHero(TroopReport& report, const Lord& lord, int64_t heroId) {
    const auto* hero =
        findIn(&lord.state.getheroesinfo().heroinfo(), [=](const auto& one) { return one.id() == heroId; });
    if (hero == nullptr) return;
    auto& info = *report.add_heroinfo();
    info.set_baseheroinfoid(hero->newid());
    info.set_level(hero->level());
    info.set_initgrowth(hero->initgrowth());
    // An id of 0 marks an empty skill slot. Its fields stay unset in the report, so that no skill
    // 0 with a level is told of.
    if (hero->skillid1() != 0) {
        info.set_skillid1(hero->skillid1());
        info.set_skilllev1(hero->skilllv1());
    }
    if (hero->skillid2() != 0) {
        info.set_skillid2(hero->skillid2());
        info.set_skilllev2(hero->skilllv2());
    }
    if (hero->skillid3() != 0) {
        info.set_skillid3(hero->skillid3());
        info.set_skilllev3(hero->skilllv3());
    }
    for (const auto& weapon : lord.state.getequipmentsinfo().equipinfo()) {
        if (weapon.heroid() != heroId) continue;
        auto* worn = info.add_equipmentinfo();
        worn->set_baseequipmentid(weapon.baseequipmentid());
        worn->set_reforcelevel(weapon.reinforcelevel());
    }
}

// Takes the repeated field of a troop as well as the vector of a post. Wall defences are left out
// because addWall reports them by their numbers. The team id must go in unchanged, since bury
// finds the lord's own team by it.
template <class Teams>
void addTeams(TroopReport& report, const Teams& teams) {
    for (const TeamInfo& team : teams) {
        if (SoldierKind{team.soldiertype()}.isWallDefend() || team.quantity() == 0) continue;
        auto* info = report.add_teaminfo();
        info->set_teamid(team.id());
        info->set_soldiertype(team.soldiertype());
        info->set_count(team.quantity());
    }
}

// The name written here is the key by which bury and reward find the troop again, so a lord's
// troops need different names. Props come from battleProps under the troop's id, which is where
// foreseeLosses puts those it tries out.
void addTroop(RoleReport& role, const Lord& lord, const TroopInfo& troop, BattleType type) {
    TroopReport& report = *role.add_troopinfo();
    report.set_troopname(troop.name());
    report.set_cityname(lord.getCity().name());
    report.set_battletype(static_cast<int>(type));
    addTeams(report, troop.teaminfo());
    if (const auto props = lord.battleProps.find(troop.id()); props != lord.battleProps.end()) {
        report.mutable_propids()->Add(props->second.begin(), props->second.end());
    }
    addHero(report, lord, troop.heroid());
}

BattleType getPurpose(int actionType) {
    // The action type is the index, so the order of the entries matters: 2 gives Rob and 4 gives
    // Occupy, while 7 lies beyond the table and counts as Attack. It must not be negative.
    constexpr BattleType kPurposes[] = {BattleType::Scout, BattleType::Outside, BattleType::Rob, BattleType::Attack,
                                        BattleType::Occupy};
    return actionType < 5 ? kPurposes[actionType] : BattleType::Attack;
}

/// The mission that has sent a lord against rebels; 0 for none.
int getRebelMission(const Lord& lord) {
    return isSentAgainstRobbers(lord) ? getMission(lord) : 0;
}

/// What the land of a goal is known for.
struct Camp {
    // The goal must have a wild node. An id of 1021005 gives kind 21 and level 5.
    explicit Camp(const Goal& goal)
        : kind(goal.wild->basewildid() % 1'000'000 / 1000), level(goal.wild->basewildid() % 1000) {}
    int kind;
    int level;
};

/// In a trial of defence the guards come to the player.
bool isAssault(const Goal& goal) {
    // Here the sides are swapped: the guards are entered as attackers and the player's troop as
    // standing outside. A battle that the attackers lose is then the player's victory, which is
    // why reward compares the winner with the side of the troop.
    constexpr int kDefence = 0;
    return goal.trial != nullptr && goal.trial->getType() == kDefence;
}

void addGuards(World& world, const Lord& attacker, const Goal& goal, battleEnd& report) {
    RoleReport& role = *report.add_roleinfo();
    // describeRebels supplies the whole role and replaces whatever is in it, so nothing may be
    // filled in before. Wild land that a lord already occupies goes on to the general case below.
    if (goal.wild != nullptr && !goal.wild->isoccupied()) {
        role = describeRebels(*WildNode::create(goal.wild->basewildid()), getRebelMission(attacker),
                              [&world] { return world.makeId(); });
        return;
    }
    // The first troop of the role stands for those inside and is made even if nobody turns out to
    // be there, because the heroes added below need a troop to lead. The reference outlives later
    // additions, since protobuf keeps repeated messages where they are.
    TroopReport& guards = *role.add_troopinfo();
    if (const Lord* holder = findWonderHolder(world, goal.nodeId)) {
        role.set_rolename(holder->getRole().name());
        role.set_rolealiace(holder->getRole().alliancename());
        role.set_racetype(holder->getRole().racetype());
        guards.set_cityname(holder->getCity().name());
    } else if (getBaseWonderLocByNodeId(goal.nodeId) != nullptr) {
        // Lord Varn has no city.
        const getWonderInfo stranger = describeHolder(world, goal.nodeId);
        role.set_rolename(stranger.occupyname());
        role.set_rolealiace(stranger.occupyalliance());
        if (!stranger.occupyname().empty()) role.set_racetype(SoldierKind{kVarnsRider}.house());
    }
    guards.set_battletype(static_cast<int>(isAssault(goal) ? BattleType::Attack : BattleType::Inside));
    // Each post outside becomes a troop of its own, while guards inside all join the first troop.
    // Two teams outside and two inside thus give three troops, the first with two teams.
    for (const Goal::Post& post : goal.getPosts(world)) {
        TroopReport& troop = post.isOutside ? *role.add_troopinfo() : guards;
        if (post.isOutside) troop.set_battletype(static_cast<int>(BattleType::Outside));
        addTeams(troop, post.guards);
    }
    if (isVarnsHome(world, goal.nodeId)) addVarn(guards);
    if (goal.bossDay > 0) {
        auto& beast = *guards.add_heroinfo();
        beast.set_baseheroinfoid(WorldBoss::kHero);
        beast.set_level(WorldBoss::getHeroLevel(goal.bossDay));
    }
    if (goal.trial == nullptr) return;
    // The thousands digit of a soldier's id is his race: 123150 / 1000 is 123, and its last digit
    // is 3.
    role.set_racetype(goal.trial->getSoldierId() / 1000 % 10);
    auto& hero = *guards.add_heroinfo();
    hero.set_baseheroinfoid(goal.trial->getHeroId());
    hero.set_level(goal.trial->getHeroLv());
}

// The type is asked first, so an ungrouped troop is reported as such whatever its garrison status
// says. For the others a status of 0 means that they stand before the wall.
BattleType getPost(const TroopInfo& troop) {
    if (troop.type() == static_cast<int>(TroopType::Ungrouped)) return BattleType::Ungrouped;
    return troop.garrisonstatus() == 0 ? BattleType::Outside : BattleType::Inside;
}

// Null tells that a role belongs to none of these lords. The guards of a place have no lord's id,
// and fight skips their burial by this.
Lord* findLord(const Lords& lords, int64_t id) {
    const auto found = std::ranges::find(lords, id, &Lord::getId);
    return found != lords.end() ? *found : nullptr;
}

/// Whoever stands at the place defends it.
void addDefenders(const Lords& lords, const std::vector<Fighter>& fighters, int nodeId, battleEnd& report) {
    for (const Lord* lord : lords) {
        // Troops are told apart by address, not by content: a Fighter refers to the very entry in
        // his lord's list, so one who has come to fight isn't entered a second time as a defender.
        for (const TroopInfo& troop : lord->getLogin().troopinfo()) {
            const bool hasCome =
                std::ranges::count(fighters, &troop, [](const Fighter& one) { return &one.troop; }) > 0;
            if (!hasCome && isAt(troop, nodeId)) addTroop(getRole(report, *lord), *lord, troop, getPost(troop));
        }
    }
}

void addWall(battleEnd& report, Lord& lord) {
    // He is told of even when nobody defends him.
    getRole(report, lord);
    // repairWall is given the first wall of the report, so there should be one at most. The
    // numbers 400, 410 and 460 are the kinds of traps, arrow towers and crossbows, from which
    // countDefence builds the full soldier type.
    auto& wall = *report.add_walldefendinfo();
    wall.set_rolename(lord.getRole().name());
    wall.set_racetype(lord.getRole().racetype());
    wall.set_walllevel(lord.getLevel(iTYPE_MILITARY_WALL));
    wall.set_trapcount(countDefence(lord, 400));
    wall.set_arrowtowercount(countDefence(lord, 410));
    wall.set_crossbowcount(countDefence(lord, 460));
}

/// Each team is told where its injured soldiers go: to others of their kind.
void nameInfirmaries(World& world, const Lords& lords, battleEnd& report) {
    for (auto& role : *report.mutable_roleinfo()) {
        // One id for each kind of soldier and each role. If the infirmary has a team 7 of some
        // kind, that kind gets 7 in all his troops. If it has none, the first troop with that kind
        // gets a new id and the others share it, so the injured of two troops end in one team.
        std::map<int, int64_t> known;
        if (Lord* lord = findLord(lords, role.roleid())) {
            for (const TeamInfo& team : lord->getInfirmary().teaminfo()) known.emplace(team.soldiertype(), team.id());
        }
        for (auto& troop : *role.mutable_troopinfo()) {
            for (auto& team : *troop.mutable_teaminfo()) {
                const auto [injured, isNew] = known.try_emplace(team.soldiertype());
                if (isNew) injured->second = world.makeId();
                team.set_newteamid(injured->second);
            }
        }
    }
}

void bury(Lord& lord, TroopInfo& troop, const TroopReport& report) {
    for (const auto& team : report.teaminfo()) {
        const int64_t id = team.teamid();
        // The lord's team is found by the id that addTeams has copied. Teams in the report that
        // this troop doesn't have are passed over.
        TeamInfo* own = findIn(troop.mutable_teaminfo(), [id](const TeamInfo& one) { return one.id() == id; });
        if (own == nullptr) continue;
        // The count is what went into battle and countex what fell. Of 100 with 13 fallen, 87 stay
        // in the troop, 10 go to the infirmary, as 10.4 is rounded down, and 3 are lost for good.
        // A single fallen soldier can't be saved, since 0.8 gives 0.
        own->set_quantity(team.count() - team.countex());
        const auto injured = static_cast<int>(std::floor(team.countex() * kInjured));
        if (injured > 0) addSoldiers(lord.getInfirmary(), team.soldiertype(), injured, team.newteamid());
    }
    // Emptied teams have to go, because a troop counts as wiped out when it has no teams: reward
    // and disbandEmptyTroops both ask for that.
    eraseFrom(troop.mutable_teaminfo(), [](const TeamInfo& team) { return team.quantity() == 0; });
}

/// Whoever is left stands where he stood before.
void bury(Lord& lord, const RoleReport& report) {
    // Each troop of the role must still be in the lord's list under the name in the report. So
    // troops may be disbanded only after this, and the role passed in must be that of this lord.
    for (const auto& info : report.troopinfo()) {
        const auto isIt = [&info](const TroopInfo& one) { return one.name() == info.troopname(); };
        TroopInfo& troop = *findIn(lord.getLogin().mutable_troopinfo(), isIt);
        bury(lord, troop, info);
        // Guards of the gate whom nobody leads stay before it.
        const bool areGuards = troop.type() == static_cast<int>(TroopType::Ungrouped) &&
                               info.battletype() == static_cast<int>(BattleType::Outside);
        troop.set_status(areGuards ? static_cast<int>(TroopStatus::Standing) : troop.garrisonstatus());
    }
}

/// The wall keeps the level that it was left.
void repairWall(Lord& lord, const battleEnd::WallDefendInfo& report) {
    const auto lose = [&lord](int kind, int lost) {
        // A defence has the type 120000 plus a thousand for each race number plus its kind: towers
        // of race 2 are 122410. A negative number given to addSoldiers takes them away.
        const int type = 120'000 + 1000 * lord.getRole().racetype() + kind;
        if (lost > 0) addSoldiers(lord.getGarrison(), type, -lost, 0);
    };
    // For traps the report is asked how many are left, and the rest are lost. Towers and crossbows
    // have their losses counted there directly.
    lose(400, report.trapcount() - getTrapsLeft(report));
    lose(410, report.arrowtowercountex());
    lose(460, report.crossbowcountex());
    eraseFrom(lord.getGarrison().mutable_teaminfo(), [](const TeamInfo& team) { return team.quantity() == 0; });
    for (auto& building : *lord.getLogin().mutable_buildinginfo()) {
        if (building.type() == iTYPE_MILITARY_WALL) building.set_level(report.walllevelex());
    }
}

/// The population that one of the sides has lost.
int64_t countFallen(const battleEnd& report, bool areAttackers) {
    // Soldiers are weighed by their population: 30 fallen of a kind that takes up 2 count as 60.
    // The side comes from the battle type of each troop, not from its role. Kinds without a row
    // add nothing.
    int64_t fallen = 0;
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            if (isAttacker(static_cast<BattleType>(troop.battletype())) != areAttackers) continue;
            for (const auto& team : troop.teaminfo()) {
                const Soldier* soldier = rowsOf<Soldier>().find(team.soldiertype());
                if (soldier != nullptr) fallen += int64_t{team.countex()} * soldier->getPopulation();
            }
        }
    }
    return fallen;
}

/// All that the card of the place has promised.
void findTreasure(World& world, Lord& lord, const Goal& goal, battleEnd& report) {
    // Reads the wild node of the goal, so it has to run before takeWild, which may erase that
    // node.
    const Camp camp(goal);
    for (const Reward& find :
         getWildLoot(camp.kind, camp.level, getRebelMission(lord), lord.getLevel(iTYPE_TOWN_HALL))) {
        // What is found goes both into the report and to the lord, in the same amount, so that he
        // is told of just what he gets.
        if (const int* prop = std::get_if<int>(&find.what)) {
            auto& found = *report.add_propinfo();
            found.set_id(*prop);
            found.set_count(static_cast<int>(find.amount));
            lord.addProps(*prop, found.count());
        } else if (const auto* kind = std::get_if<EquipmentReward>(&find.what)) {
            // The new piece gets its id first, and the report repeats it, so that the piece told
            // of is the one in his store.
            auto& piece = *lord.getEquipment()->Add();
            piece.set_id(world.makeId());
            piece.set_baseequipmentid(kind->kind);
            auto& told = *report.add_equipmentinfo();
            told.set_equipmentid(piece.id());
            told.set_baseequipmentid(piece.baseequipmentid());
        }
    }
}

bool canOccupyWild(const Lord& lord) {
    const auto& nodes = lord.getLogin().wildinfo();
    const BaseRoleCfg* row = rowsOf<BaseRoleCfg>().find(lord.getRole().level());
    // Only occupied nodes count against the limit, not those that he has merely found. With a
    // limit of 3 he may take another while he holds 2, and none when he holds 3. Without a row for
    // his level he can keep none.
    const auto held = std::count_if(nodes.begin(), nodes.end(), [](const auto& one) { return one.isoccupied(); });
    return row != nullptr && held < row->getOccupyWildCount();
}

/// Farms and mines are kept, all else is looted and gone.
void takeWild(Lord& lord, const Goal& goal, int64_t now) {
    noteFeat(lord, FeatKind::WildLand);
    // The id is copied because goal.wild points into the very list that is erased from below.
    // After that the pointer must not be used any more.
    const int id = goal.wild->id();
    if (!isRobbed(*goal.wild) && canOccupyWild(lord)) {
        goal.wild->set_isoccupied(true);
        // A kept node starts its life anew at the time of the victory, so its period runs from
        // then and not from when it was found.
        goal.wild->set_millisborn(now);
        goal.wild->set_lifeperiod(VarMgr::sm_iMaxMillisOfOccupiedWild);
    } else {
        lord.noteVictory(goal.nodeId, now);
        eraseFrom(lord.getLogin().mutable_wildinfo(), [id](const auto& one) { return one.id() == id; });
    }
}

/// Rebels have robbed many before. Each lord who has beaten them gets the same.
void lootCamp(const std::vector<Fighter>& fighters, battleEnd& report) {
    constexpr int kCaptainsChest = 15015;
    constexpr int kCoins = 15012;
    // A lord may have come with several troops. The set makes sure that he gets the loot once.
    std::set<Lord*> winners;
    for (const Fighter& one : fighters) winners.insert(&one.lord);
    for (const auto& [prop, usual] : {std::pair(kCaptainsChest, 1), {kCoins, 3000}}) {
        // The size of the bounty goes by the town hall of the first fighter, and it isn't divided:
        // two lords get the full count each, while the report names it once.
        const int count = getBounty(prop, usual, fighters.front().lord.getLevel(iTYPE_TOWN_HALL));
        auto& loot = *report.add_propinfo();
        loot.set_id(prop);
        loot.set_count(count);
        for (Lord* lord : winners) lord->addProps(prop, count);
    }
}

/// What a troop gets for the fight, and takes home.
void reward(World& world, const Fighter& fighter, const Goal& goal, bool hasWon, battleEnd& report) {
    auto& [lord, troop, actionType, isRough] = fighter;
    const auto isIt = [&troop](const TroopReport& one) { return one.troopname() == troop.name(); };
    // The troop is found by its name in the role of its lord, so meet must have entered it. bury
    // has already run: the troop now has only its survivors, while the report still has the
    // numbers from before the fight.
    TroopReport& own = *findIn(getRole(report, lord).mutable_troopinfo(), isIt);
    const bool attacks = isAttacker(static_cast<BattleType>(own.battletype()));
    // Counts all who fell on the other side. Each troop gets merit for the whole of it, not for a
    // share.
    const auto fallen = static_cast<int>(countFallen(report, !attacks));
    // Who is feared has half as much merit again. Without scholars it would serve for nothing.
    const bool hasScholars = lord.getLevel(iTYPE_TOWN_SEMINARY) > 0;
    // With 101 fallen a rough fighter gets 101 + 50 = 151, as the half is rounded down.
    const int exploit = !hasScholars ? 0 : isRough ? fallen + fallen / 2 : fallen;
    own.set_exploitnum(exploit);
    lord.earn({.exploit = exploit});
    // True for a winner on either side: an attacker when the attackers have won, a defender when
    // they haven't.
    if (hasWon == attacks) noteFeat(lord, FeatKind::Victory);
    if (goal.trial != nullptr && !troop.teaminfo().empty()) {
        endTrial(world, lord, *goal.trial, hasWon == attacks, report);
    }
    // Whoever comes back from there has won, as the client sees it, unless he was a robber. Who fights to the last man
    // is seen to do so.
    if (!hasWon && goal.wild != nullptr && !troop.teaminfo().empty())
        own.set_battletype(static_cast<int>(BattleType::Rob));
    if (goal.owner == nullptr || own.battletype() != static_cast<int>(BattleType::RobWon)) return;
    // Several robbers take one after another. As rob takes the goods away at once, the next finds
    // a quarter of what is left: from 1000 the first can get 250, the second 187.
    const Loot loot = rob(*goal.owner, troop);
    own.set_robgrain(loot.grain);
    own.set_robiron(loot.iron);
    lord.earn({.grain = loot.grain, .iron = loot.iron});
    noteFeat(lord, FeatKind::Loot, int64_t{loot.grain} + loot.iron);
    resentRobbery(world, lord, *goal.owner, loot);
}

/// All who have come, and those who are there.
void meet(World& world, const Lords& lords, const std::vector<Fighter>& fighters, const Goal& goal, battleEnd& report) {
    report.set_dstnodeid(goal.nodeId);
    report.set_dstnodetype(static_cast<int>(goal.trial != nullptr  ? NodeType::Other
                                            : goal.wild != nullptr ? getRebelLand(Camp(goal).kind)
                                                                   : goal.type));
    report.set_dstcityname(goal.name);
    if (goal.wild != nullptr) report.set_basewildid(goal.wild->basewildid());
    for (const Fighter& one : fighters) {
        addTroop(getRole(report, one.lord), one.lord, one.troop,
                 isAssault(goal) ? BattleType::Outside : getPurpose(one.actionType));
    }
    // If this number grows, troops of another lord stand there and hold the place themselves. If
    // it doesn't, and the place is no lord's city, its own guards are put in.
    const int roles = report.roleinfo_size();
    // Wild land belongs to each visitor alone: findGoal looks for it in his own data. Troops of
    // others at the same node number are therefore no defenders.
    if (!isWildLand(goal.nodeId)) addDefenders(lords, fighters, goal.nodeId, report);
    if (goal.owner != nullptr) {
        addWall(report, *goal.owner);
    } else if (report.roleinfo_size() == roles) {
        addGuards(world, fighters.front().lord, goal, report);
    }
}

/// Whoever is at home, inside the wall or outside.
bool canHoldGate(const Lord& lord, const TroopInfo& troop) {
    // The comparison rests on the order of TroopStatus, where values above StandingInside are
    // ruled out. A new status has to be placed with that in mind.
    const auto type = static_cast<TroopType>(troop.type());
    return (type == TroopType::Formed || type == TroopType::Ungrouped) && isAt(troop, lord.getCity().nodeid()) &&
           troop.status() <= static_cast<int>(TroopStatus::StandingInside) && countMen(troop) > 0;
}

// Counts only fighters in troops that can hold the gate, so carriers or the injured don't help
// against Lord Varn.
int countGuards(const Lord& lord) {
    int guards = 0;
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        for (const TeamInfo& team : troop.teaminfo())
            guards += canHoldGate(lord, troop) && SoldierKind{team.soldiertype()}.isFighter() ? team.quantity() : 0;
    }
    return guards;
}

battleEnd describeRaid(World& world, Lord& lord, const Raid& raid) {
    battleEnd report;
    report.set_dstnodeid(lord.getCity().nodeid());
    report.set_dstnodetype(static_cast<int>(NodeType::City));
    report.set_dstcityname(lord.getCity().name());
    // The raiders are entered before addWall enters the lord, so they are role 0 and he is role 1.
    // fightAtGate relies on both numbers. His troops are left for the caller to add.
    RoleReport& raiders = *report.add_roleinfo();
    raiders.set_rolename(raid.leader);
    raiders.set_racetype(SoldierKind{raid.soldierType}.house());
    if (raid.warHorses > 0) {
        constexpr int kWarHorses = 14008;
        auto& tech = *raiders.add_techinfo();
        tech.set_techid(kWarHorses);
        tech.set_level(raid.warHorses);
    }
    *raiders.add_troopinfo() = describeRiders(raid.soldierType, raid.riders, [&world] { return world.makeId(); });
    if (raid.isVarnThere) addVarn(*raiders.mutable_troopinfo(0));
    addWall(report, lord);
    return report;
}

/// Of the soldiers of a role, the part that has fallen.
double getLostPart(const RoleReport& role) {
    int sent = 0;
    int lost = 0;
    for (const auto& troop : role.troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            sent += team.count();
            lost += team.countex();
        }
    }
    // With 200 sent and 30 fallen this is 0.15. The multiplication by a double comes first, or the
    // division of whole numbers would give 0. Nobody sent counts as all lost, so an unguarded gate
    // isn't taken for one that was held cheaply.
    return sent > 0 ? double{1} * lost / sent : 1;
}

/// They carry off what they want, as far as he has it.
void sack(Lord& lord, const Loot& wanted, TroopReport& raiders) {
    // Each good is limited by itself: who wants 500 grain and finds 300 takes 300. The payment is
    // read back from the report, so both agree.
    raiders.set_robgrain(std::min(wanted.grain, lord.getCity().totalgrain()));
    raiders.set_robiron(std::min(wanted.iron, lord.getCity().totaliron()));
    lord.pay({.grain = raiders.robgrain(), .iron = raiders.robiron()});
}

/// The horses of those whom he has beaten stay with him.
void catchHorses(Lord& lord, int horses, battleEnd& report) {
    constexpr int kHiredRider = 15025;
    lord.addProps(kHiredRider, horses);
    auto& found = *report.add_propinfo();
    found.set_id(kHiredRider);
    found.set_count(horses);
}

/// Whether they have won.
bool fightAtGate(World& world, Lord& lord, const Raid& raid, battleEnd& report) {
    report = describeRaid(world, lord, raid);
    // Taken only after the report has been assigned, as the assignment replaces all roles in it.
    RoleReport& own = getRole(report, lord);
    // The garrison status is changed before the battle because bury afterwards copies it into the
    // status. That is how survivors who came out remain outside. Ungrouped troops have no need of
    // it, as bury knows them by type and battle type.
    for (TroopInfo& troop : *lord.getLogin().mutable_troopinfo()) {
        if (!canHoldGate(lord, troop)) continue;
        addTroop(own, lord, troop, BattleType::Outside);
        // Who has come out before the wall stays there.
        if (troop.type() == static_cast<int>(TroopType::Formed))
            troop.set_garrisonstatus(static_cast<int>(TroopStatus::Standing));
    }
    const bool isSacked = decideBattle(report);
    if (isSacked) sack(lord, raid.wanted, *report.mutable_roleinfo(0)->mutable_troopinfo(0));
    report.set_operatestatus(kDone);
    report.set_battleid(world.makeId());
    report.set_fightendtime(world.now());
    // The ids have to be there before bury, which hands them to the infirmary along with the
    // injured.
    nameInfirmaries(world, {&lord}, report);
    bury(lord, report.roleinfo(1));
    repairWall(lord, report.walldefendinfo(0));
    // Comes last: bury looks up each troop of the report by name and wouldn't find one that has
    // been disbanded already.
    disbandEmptyTroops(lord);
    return isSacked;
}

}  // namespace

int countDefence(Lord& lord, int kind) {
    // Traps of race 1 have the type 121400, for example. A lord who has never built any has no
    // such team, which counts as 0.
    const int type = 120'000 + 1000 * lord.getRole().racetype() + kind;
    const auto* team = findIn(lord.getGarrison().mutable_teaminfo(),
                              [type](const TeamInfo& one) { return one.soldiertype() == type; });
    return team != nullptr ? team->quantity() : 0;
}

int countShotFromWall(Lord& lord) {
    int shot = 0;
    // Crossbows, kind 460, aren't counted in. If a trap kills 2 and a tower 3, then 10 traps and 4
    // towers give 20 + 12 = 32.
    for (const int kind : {400, 410})
        shot += countDefence(lord, kind) * getWallDefendKills(120'000 + 1000 * lord.getRole().racetype() + kind);
    return shot;
}

bool isAt(const TroopInfo& troop, int nodeId) {
    return troop.type() != static_cast<int>(TroopType::Injured) && troop.nodeid() == nodeId &&
           troop.status() != static_cast<int>(TroopStatus::Marching);
}

void disbandEmptyTroops(Lord& lord) {
    const auto isEmpty = [](const TroopInfo& one) { return one.type() == 1 && one.teaminfo().empty(); };
    // Heroes are freed before the troops are erased, because only the troop knows which hero led
    // it. Just troops of type 1 are disbanded, so other troops stay even when they are empty.
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        for (auto& hero : *lord.state.mutable_getheroesinfo()->mutable_heroinfo()) {
            if (isEmpty(troop) && hero.id() == troop.heroid()) hero.set_isgroup(false);
        }
    }
    eraseFrom(lord.getLogin().mutable_troopinfo(), isEmpty);
}

Loot rob(Lord& victim, const TroopInfo& troop) {
    int64_t room = 0;
    for (const TeamInfo& team : troop.teaminfo()) {
        const Soldier* soldier = rowsOf<Soldier>().find(team.soldiertype());
        if (soldier != nullptr) room += int64_t{team.quantity()} * soldier->getCarry();
    }
    // Grain and iron get half of the room each, and what one leaves free isn't used for the other.
    // With room for 2000, a store of 3000 grain yields 750, a quarter of it, while 6000 iron
    // yields 1000, as the cart is full before the quarter of 1500 is reached.
    const auto take = [room](int stored) {
        return static_cast<int>(std::min<int64_t>(room / 2, stored / kHiddenPart));
    };
    const Loot loot{take(victim.getCity().totalgrain()), take(victim.getCity().totaliron())};
    victim.pay({.grain = loot.grain, .iron = loot.iron});
    return loot;
}

// The lords must include everyone whose losses are to count, since a role whose lord isn't among
// them isn't buried. Troops that are wiped out stay in their lists, so the fighters' references
// hold until the end. Disbanding them is left to the caller.
bool fight(World& world, const Lords& lords, const std::vector<Fighter>& fighters, const Goal& goal,
           battleEnd& report) {
    meet(world, lords, fighters, goal, report);
    const bool hasWon = decideBattle(report);
    nameInfirmaries(world, lords, report);
    for (const RoleReport& role : report.roleinfo()) {
        if (Lord* lord = findLord(lords, role.roleid())) bury(*lord, role);
    }
    if (goal.owner != nullptr) repairWall(*goal.owner, report.walldefendinfo(0));
    for (const Fighter& one : fighters) reward(world, one, goal, hasWon, report);
    if (hasWon && goal.type == NodeType::RebelCamp) lootCamp(fighters, report);
    if (hasWon && goal.wild != nullptr) {
        // The first fighter alone gets the treasure and the land. The treasure goes first, because
        // takeWild may erase the node that it is read from.
        findTreasure(world, fighters.front().lord, goal, report);
        takeWild(fighters.front().lord, goal, report.fightendtime());
    }
    return hasWon;
}

double foreseeLosses(World& world, Lord& lord, TroopInfo troop, const Goal& goal, const std::vector<int>& props) {
    // The props are only lent to the troop for the forecast: its own are kept here and put back
    // after the battle. The troop itself is a copy, and nothing is buried.
    const std::vector<int> taken = std::exchange(lord.battleProps[troop.id()], props);
    battleEnd report;
    const Order order = isWildLand(goal.nodeId) ? Order::Wild : Order::Occupy;
    // No lords are passed, so no troops of theirs are entered as defenders. The fighter is entered
    // first, which makes him role 0 below.
    meet(world, {}, {{lord, troop, static_cast<int>(order)}}, goal, report);
    const bool hasWon = decideBattle(report);
    lord.battleProps[troop.id()] = taken;
    return hasWon ? getLostPart(report.roleinfo(0)) : 1;
}

bool raidGate(World& world, Lord& lord, const Raid& raid) {
    battleEnd report;
    const bool isSacked = fightAtGate(world, lord, raid, report);
    if (!isSacked) catchHorses(lord, raid.horses, report);
    world.tell(lord, report);
    return isSacked;
}

int countRidersHeld(World& world, Lord& lord, Raid raid, int spearmen, int most) {
    constexpr double kDear = 0.5;
    TroopInfo recruits;
    // The recruits exist only for this reckoning and join the report as one more troop, never the
    // lord's own list.
    recruits.set_type(static_cast<int>(TroopType::Ungrouped));
    if (spearmen > 0) addSoldiers(recruits, 120'150 + 1000 * lord.getRole().racetype(), spearmen, world.makeId());
    // Plays the raid through with so many riders, from a new report each time, so that no try
    // affects the next. The gate counts as held only if fewer than half fall: 49 of 100 will do,
    // 50 won't.
    const auto isHeld = [&](int riders) {
        raid.riders = riders;
        battleEnd report = describeRaid(world, lord, raid);
        RoleReport& own = getRole(report, lord);
        for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
            if (canHoldGate(lord, troop)) addTroop(own, lord, troop, BattleType::Outside);
        }
        if (spearmen > 0) addTroop(own, lord, recruits, BattleType::Outside);
        return !decideBattle(report) && getLostPart(own) < kDear;
    };
    int held = 0;
    for (int step = most; step > 0; step /= 2) {
        if (held + step <= most && isHeld(held + step)) held += step;
    }
    return held;
}

Raid sendVarn(const Lord& lord, int riders) {
    constexpr int kPart = 10;
    // He wants a tenth of the stores as they are now, rounded down: of 1995 grain he wants 199. If
    // less is left when he wins, sack takes only that.
    return {
        "Lord Varn", kVarnsRider, riders, {lord.getCity().totalgrain() / kPart, lord.getCity().totaliron() / kPart}};
}

bool raidGate(World& world, Lord& lord, int trained) {
    // As many as hold the gate are about as strong. Too few don't, as the player has been warned.
    constexpr int kFierce = 75;
    constexpr int kUnstoppable = 900;
    constexpr int kArcher = 4;
    const bool areArchers = SoldierKind{trained}.soldierClass() == kArcher;
    Raid raid = sendVarn(lord, kRidersAtGate);
    // The number of riders is fixed, and the guards decide how hard they strike. How many guards
    // are needed depends on which soldiers were trained, and one too few already brings the higher
    // level.
    raid.warHorses = countGuards(lord) < (areArchers ? kArchersNeeded : kSpearmenNeeded) ? kUnstoppable : kFierce;
    battleEnd report;
    const bool isSacked = fightAtGate(world, lord, raid, report);
    // Unlike in the raid above, a victory alone isn't enough for horses here: the soldiers trained
    // must be archers.
    if (!isSacked && areArchers) catchHorses(lord, raid.horses, report);
    world.tell(lord, report);
    return isSacked;
}
