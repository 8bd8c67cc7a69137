/*
 * Carries out what is due when a march arrives or a battle ends. settle() picks endScouting,
 * endBattle or endMarch by the order and status of the march, and tells the lords the result. A
 * battle takes two steps: endMarch marks the march as battling under a battle id, and endBattle
 * later gathers all marches with that id, lets them fight and sends each its way. Marches and
 * troops are changed in place in the lords' lists, so whatever is still needed of them has to be
 * read before they turn round or are removed.
 */
#include "sandbox/world/MarchEnds.h"

#include <algorithm>

#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "model/ModelTypes.h"
#include "model/battle/ReportCounts.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Infirmary.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kCannotRob = 19005;
constexpr int kRobbed = 19501;

void stay(World& world, const March& march, int nodeId, TroopStand status) {
    Lord& lord = march.lord;
    // Asked before the troop is put there, since a troop that stands at the node would itself make
    // the place concern him.
    const bool isNew = !isConcerned(lord, nodeId);
    march.troop().set_nodeid(nodeId);
    march.troop().set_nodename(march.action.destnodename());
    march.troop().set_status(status);
    lord.battleProps.erase(march.troop().id());
    march.remove();
    if (!isNew || !world.isPlayed(lord)) return;
    // Who is on the way there already concerns him from now on.
    const auto isComing = [&](const March& one) {
        return &one.lord != &lord && !one.isBattling() && one.goalNode() == nodeId;
    };
    for (const March& other : findMarches(world, isComing)) warn(world, lord, other.action);
}

/// He has nothing more to do where he is: his flag stays, and he will be ready at home for the next step.
void rideOnHome(World& world, const March& march, int nodeId, int64_t start) {
    Lord& lord = march.lord;
    // Kept, because stay() removes the action through which march.troop() finds the troop. After
    // that the troop has to be looked up by its id.
    const int64_t id = march.troop().id();
    stay(world, march, nodeId, kStanding);
    sendHome(world, lord, *lord.findTroop(id), start);
}

// Looks at the lord's own troops in his city. One without soldiers does not count, so it keeps no
// robber out.
bool hasDefenders(const Lord& lord) {
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        if (isAt(troop, lord.getCity().nodeid()) && !troop.teaminfo().empty()) return true;
    }
    return false;
}

/// Everybody who stands there takes up arms.
void callToArms(const World& world, int nodeId) {
    for (const auto& lord : world.getLords()) {
        for (TroopInfo& troop : *lord->getLogin().mutable_troopinfo()) {
            if (isAt(troop, nodeId)) troop.set_status(kFighting);
        }
    }
}

/// The battle for a march's goal that goes on there; 0 for none. Wild land is the lord's own.
int64_t findBattle(const World& world, const March& march) {
    // A battle counts only if it ends after the march arrives. One that ends at that very moment
    // is already over for him.
    const auto fights = findMarches(world, [&](const March& one) {
        const bool isSameLand = !isWildLand(march.goalNode()) || &one.lord == &march.lord;
        return one.isBattling() && one.goalNode() == march.goalNode() && isSameLand &&
               getEnd(world, one) > march.arrival();
    });
    return fights.empty() ? 0 : fights.front().action.battleid();
}

void joinBattle(const World& world, const March& march, int64_t battleId, marchEnd& reply) {
    // Status and battle id have to be set before getEnd() is asked below: for a march that isn't
    // battling it gives the mere arrival, and it finds the other fighters by this id.
    march.action.set_processstatus(kBattling);
    march.action.set_battleid(battleId);
    march.troop().set_nodeid(march.goalNode());
    march.troop().set_nodename(march.action.destnodename());
    march.troop().set_status(kFighting);
    reply.set_battleid(battleId);
    reply.set_fightendtime(getEnd(world, march));
}

/// Somebody has fought for a place, or is about to. Whoever has won there has left nothing of it: the kind of wild land
/// is what the report says.
void noteFight(World& world, Lord& lord, int actionType, const Goal& goal, bool hasWon, int wildId = 0) {
    enum { kWildLand = 6, kTrial = 7 };
    // The kind is the type of the goal, but wild land counts as 6, or as 7 if there is a trial. A
    // rebel camp that was won counts as wild land too, whatever order he gave; one that was not
    // won keeps its own type and his order.
    MissionDeed deed{.value = actionType, .kind = static_cast<int>(goal.type)};
    if (goal.type == NodeType::Wild) deed.kind = goal.trial != nullptr ? kTrial : kWildLand;
    if (goal.type == NodeType::RebelCamp && hasWon) deed = {.value = static_cast<int>(Order::Wild), .kind = kWildLand};
    if (hasWon && wildId == kVarnsOwnCamp) fulfilEarly(world, lord, kWinWithRiders);
    // Rebels who have won are still there: that was a day's work, but no mission's.
    const bool isElsewhere = !countsFor(isSentAgainstRobbers(lord) ? getMission(lord) : 0, wildId);
    // His mission is looked at only while it sends him against robbers, else countsFor() gets 0. A
    // fight on wild land that was lost, or that doesn't count for the mission, goes to the day's
    // tasks alone. A trial has kind 7 and so goes on to noteDeed(), won or lost.
    if (deed.kind == kWildLand && (!hasWon || isElsewhere)) return countForToday(world, lord, "battleEnd", deed);
    noteDeed(world, lord, "battleEnd", deed, hasWon);
}

/// The wonder to which a village leads; 0 for other places.
int findWonderBeside(World& world, Lord& lord, int nodeId) {
    const NodePlace cell = resolve(nodeId);
    if (!NodeMgr::sharedInstance().canAttackWonder(cell.x, cell.y)) return 0;
    if (findGoal(world, lord, nodeId).type != NodeType::Village) return 0;
    const Ref<BaseWonderLoc> wonder = findNearestWonder(nodeId);
    return wonder != nullptr ? getNodeId(*wonder) : 0;
}

/// Whether there is nothing more to do for whoever has taken a place: a wonder, a castle, or a village that leads to no
/// wonder which his alliance could still take.
bool isDone(World& world, const March& march) {
    const int nodeId = march.goalNode();
    if (getBaseWonderLocByNodeId(nodeId) != nullptr) return true;
    const NodeType type = findGoal(world, march.lord, nodeId).type;
    // Only villages get past this line. A castle is done with once it is taken, and in other
    // places the troop stays.
    if (type != NodeType::Village) return type == NodeType::City;
    const std::string& alliance = march.lord.getRole().alliancename();
    const int wonder = findWonderBeside(world, march.lord, nodeId);
    // He stays in the village as long as the wonder beside it is not held by his own alliance. A
    // lord without an alliance doesn't wait for that.
    return alliance.empty() || wonder == 0 || describeHolder(world, wonder).occupyalliance() == alliance;
}

/// Nobody has to hold the way to a wonder that is won.
void leaveVillagesBy(World& world, Lord& lord, int wonderNode, int64_t start) {
    // The wonder's node must not be 0: that is what findWonderBeside() gives for troops that stand
    // by no wonder, and they would all be sent home.
    for (TroopInfo& troop : *lord.getLogin().mutable_troopinfo()) {
        const bool waits = troop.type() == static_cast<int>(TroopType::Formed) && troop.status() == kStanding;
        if (waits && findWonderBeside(world, lord, troop.nodeid()) == wonderNode) sendHome(world, lord, troop, start);
    }
}

/// What becomes of a troop when the battle is over.
void leaveBattle(World& world, const March& march, int64_t end, bool isWatched) {
    // Each way out of here removes the action or gives it a status other than battling, and
    // endBattle() relies on that to reach the next fighter. A troop without soldiers loses just
    // its march here; the troop itself is disbanded later.
    if (march.troop().teaminfo().empty()) {
        march.remove();
    } else if (march.is(Order::Occupy) && isDone(world, march)) {
        // When nobody watched, the ride begins at the time the battle ended, even if it is settled
        // later than that.
        rideOnHome(world, march, march.goalNode(), isWatched ? world.now() : end);
    } else if (march.is(Order::Occupy) || march.is(Order::Garrison)) {
        stay(world, march, march.goalNode(), kStanding);
    } else {
        // All of them leave at the same time, whenever they came.
        march.goHome(end, isWatched ? kGoingHome : kSettled);
    }
}

// In each pair the first status goes to the lord who sent the scouts, the second to the owner of
// the place.
constexpr ScoutResult kCaught{19100, 19101};
constexpr ScoutResult kSeen{19102, 19103};
constexpr ScoutResult kUnseen{19104, 19105};
// Both sides would get the same. It stands for a goal that is no place, and for a troop that has
// no soldiers.
constexpr ScoutResult kNobodyThere{19106, 19106};

template <class List>
void describe(const List& teams, const Lord* lord, const std::string& name, int status, scoutEnd& reply) {
    auto& troop = *reply.add_troopinfo();
    if (lord != nullptr) {
        troop.set_rolename(lord->getRole().name());
        troop.set_rolealiace(lord->getRole().alliancename());
        troop.set_cityname(lord->getCity().name());
    }
    troop.set_troopname(name);
    troop.set_troopstatus(status);
    for (const TeamInfo& team : teams) {
        // Wall defences are not listed among the soldiers. For a lord's castle, walldefendinfo
        // tells of the wall instead.
        if (SoldierKind{team.soldiertype()}.isWallDefend()) continue;
        auto& seen = *troop.add_teaminfo();
        seen.set_soldiertype(team.soldiertype());
        seen.set_count(team.quantity());
    }
}

void describe(World& world, const Goal& goal, scoutEnd& reply) {
    // A place that belongs to no lord shows its guard posts, each under the name of whoever holds
    // the wonder, if anybody does. It has no stores or wall to report, so this branch returns
    // early.
    if (goal.owner == nullptr) {
        for (const Goal::Post& post : goal.getPosts(world))
            describe(post.guards, findWonderHolder(world, goal.nodeId), "", post.isOutside ? 1 : 0, reply);
        if (!isVarnsHome(world, goal.nodeId)) return;
        // The post described last becomes Varn's own, with him as its hero, so there has to be at
        // least one.
        auto& guards = *reply.mutable_troopinfo()->rbegin();
        guards.set_rolename(describeHolder(world, goal.nodeId).occupyname());
        guards.set_baseheroinfoid(kVarn);
        guards.set_level(kVarnsLevel);
        return;
    }
    const Lord& owner = *goal.owner;
    for (const TroopInfo& troop : owner.getLogin().troopinfo()) {
        if (isAt(troop, goal.nodeId)) {
            // Status 1 means outside, as for the posts above: a garrisonstatus of 0 gives 1,
            // anything else gives 0.
            describe(troop.teaminfo(), &owner, troop.name(), troop.garrisonstatus() == 0 ? 1 : 0, reply);
            const auto* hero = findIn(&owner.state.getheroesinfo().heroinfo(),
                                      [&troop](const auto& one) { return one.id() == troop.heroid(); });
            // A troop whose hero isn't found among the owner's is still shown, but without one.
            if (hero == nullptr) continue;
            reply.mutable_troopinfo()->rbegin()->set_baseheroinfoid(hero->newid());
            reply.mutable_troopinfo()->rbegin()->set_level(hero->level());
        }
    }
    auto& stores = *reply.add_resourceinfo();
    stores.set_graincount(owner.getCity().totalgrain());
    stores.set_ironcount(owner.getCity().totaliron());
    auto& wall = *reply.add_walldefendinfo();
    wall.set_walllevel(owner.getLevel(iTYPE_MILITARY_WALL));
    wall.set_trapcount(countDefence(*goal.owner, 400));
    wall.set_arrowtowercount(countDefence(*goal.owner, 410));
    wall.set_crossbowcount(countDefence(*goal.owner, 460));
}

int64_t countSpies(const scoutEnd& reply) {
    // Counts what the report says and not what the world holds, so describe() has to have filled
    // it before.
    int64_t spies = 0;
    for (const auto& troop : reply.troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            if (SoldierKind{team.soldiertype()}.isSpy()) spies += team.count();
        }
    }
    return spies;
}

}  // namespace

int endMarch(World& world, const March& march, bool isWatched, marchEnd& reply) {
    // Read now, because goHome() sets a new start. With a start of 1000 and 500 for the way this
    // is 1500, but once he has turned round arrival() gives 2000.
    const int64_t arrival = march.arrival();
    const Goal goal = findGoal(world, march.lord, march.goalNode());
    reply.set_dstnodeid(goal.nodeId);
    reply.set_dstnodetype(static_cast<int>(goal.type));
    reply.set_dstcityname(march.action.destnodename());
    if (goal.type != NodeType{}) {
        const int order = march.action.actiontype();
        noteDeed(world, march.lord, "marchEnd", {.value = static_cast<int>(goal.type), .kind = order});
        // Marching against a castle is noted as a fight before anybody knows how it ends, hence
        // not as won. If it comes to a battle, endBattle() notes it again with the outcome.
        if (goal.type == NodeType::City && !march.is(Order::Garrison)) noteFight(world, march.lord, order, goal, false);
    }
    const int64_t battle = findBattle(world, march);
    // Who comes home goes behind the wall.
    if (march.is(Order::Garrison) && (battle == 0 || goal.owner == &march.lord)) {
        // goHome() turns a march into a garrison order with a status other than kUnderWay, which
        // tells a returning troop from one newly sent. If it had set out from a place that isn't
        // his, such as a village, it only passes through there and rides on to his castle.
        const bool comesFromFight = march.action.processstatus() != kUnderWay;
        if (comesFromFight && goal.owner != &march.lord && !isWildLand(goal.nodeId)) {
            rideOnHome(world, march, goal.nodeId, isWatched ? world.now() : arrival);
            return kDone;
        }
        stay(world, march, goal.nodeId, static_cast<TroopStand>(march.troop().garrisonstatus()));
        return kDone;
    }
    if (battle != 0) {
        joinBattle(world, march, battle, reply);
        return kDone;
    }
    const Process wayHome = isWatched ? kGoingHome : kSettled;
    // This also makes sure that whoever robs has somebody to rob, as the next condition
    // dereferences goal.owner.
    if (goal.type == NodeType{} || (march.is(Order::Rob) && goal.owner == nullptr)) {
        march.goHome(arrival, wayHome);
        return kCannotRob;
    }
    // Robbing needs no battle when no troop with soldiers is at home. Otherwise he goes on to
    // begin one below.
    if (march.is(Order::Rob) && !hasDefenders(*goal.owner)) {
        const Loot loot = rob(*goal.owner, march.troop());
        march.lord.earn({.grain = loot.grain, .iron = loot.iron});
        // Added in 64 bits, so that grain and iron together can't overflow.
        noteFeat(march.lord, FeatKind::Loot, int64_t{loot.grain} + loot.iron);
        resentRobbery(world, march.lord, *goal.owner, loot);
        reply.set_robgrain(loot.grain);
        reply.set_robiron(loot.iron);
        reply.set_robrolename(march.lord.getRole().name());
        reply.set_attackerfromnodeid(march.lord.getCity().nodeid());
        reply.set_fightendtime(arrival);
        march.goHome(arrival, wayHome);
        return kRobbed;
    }
    // Nobody fights there yet, so he begins a battle under a new id. Those who stand there have no
    // march that could join it; their troops are only marked as fighting.
    joinBattle(world, march, world.makeId(), reply);
    callToArms(world, goal.nodeId);
    if (!isWildLand(goal.nodeId)) noteBattle(world, march.lord, goal);
    return kDone;
}

int endBattle(World& world, int64_t battleId, bool isWatched, battleEnd& report) {
    // These refer to entries in the lords' lists and serve only until the fight is over. The loop
    // that lets them leave searches anew each time, since every one that leaves is no longer among
    // the fighters.
    const std::vector<March> marches = findFighters(world, battleId);
    const March& first = marches.front();
    // The first is the first in the order of the lords, not of arrival, and there has to be one.
    // His lord leads the attack; the name holds only where hasWon is true.
    Lord& winner = first.lord;
    // Taken before anybody leaves, for marches that turn round get a new start, and getEnd() would
    // no longer give this time.
    const int64_t end = getEnd(world, first);
    report.set_battleid(battleId);
    report.set_fightendtime(end);
    const Goal goal = findGoal(world, first.lord, first.goalNode());
    std::vector<Fighter> fighters;
    fighters.reserve(marches.size());
    for (const March& march : marches) {
        // Whoever comes to help stands in the first line, with those whom he helps.
        const bool isHelper = &march.lord != &winner && comesToHelp(march.lord, march.action, winner);
        // If the first came to occupy (4), an ally's attack (3) is fought as 4 too. The ally's own
        // action keeps its 3, so leaveBattle() still sends him home.
        const int order = (isHelper ? first : march).action.actiontype();
        fighters.push_back({march.lord, march.troop(), order, !march.action.isdiplomacy()});
    }
    Lords lords;
    for (const auto& lord : world.getLords()) lords.push_back(lord.get());
    // Asked before the fight, since a conquest can change who holds the place.
    const bool wasVarns = isVarnsHome(world, goal.nodeId);
    const bool hasWon = fight(world, lords, fighters, goal, report);
    // Keeps the three digits before the last three: 12345678 gives 345678, and then 345.
    const int wildId = report.basewildid() % 1'000'000 / 1000;
    for (const Fighter& one : fighters) noteFight(world, one.lord, one.actionType, goal, hasWon, wildId);
    if (hasWon && goal.owner != nullptr) winner.noteVictory(goal.nodeId, end);
    // The villagers follow whoever has freed them.
    if (hasWon && goal.type == NodeType::RebelCamp) takePlace(world, winner, goal.nodeId);
    if (hasWon && wildId == kVarnsOwnCamp) mournTent(world, winner);
    if (!hasWon && goal.wild != nullptr) thinOut(world, first.lord, goal.nodeId, report);
    bringRobbers(world, first.lord);
    if (goal.type == NodeType::WorldBoss) {
        for (const Fighter& one : fighters) rewardHunter(one.lord, report);
        if (hasWon) speakAsAlly(world, winner, "The mammoth is tame! It eats hay out of my hat.", Moment::FightIsSeen);
    }
    // Those that stay are no marches any more.
    for (size_t i = 0; i < fighters.size(); ++i)
        leaveBattle(world, findFighters(world, battleId).front(), end, isWatched);
    // Empty troops may vanish only now, because leaveBattle() looks up the troop of each march and
    // needs to find it even when it has no soldiers left.
    for (const auto& role : report.roleinfo()) {
        if (Lord* lord = world.findLord(role.roleid())) disbandEmptyTroops(*lord);
    }
    // Winning is not yet taking, as those who merely attacked are on their way home. So this is
    // asked after all have left or settled down there.
    const bool hasTaken = findOccupier(world, goal.nodeId) == &winner;
    if (hasTaken) hearOfConquest(world, winner, goal);
    if (hasTaken && goal.owner != nullptr) mournCastle(world, winner, *goal.owner);
    if (hasTaken && wasVarns) strikeVarnsCamp(world, winner);
    if (hasTaken && getBaseWonderLocByNodeId(goal.nodeId) != nullptr) {
        leaveVillagesBy(world, winner, goal.nodeId, isWatched ? world.now() : end);
        hearFromVarn(world, winner, wasVarns);
        if (wasVarns) gatherVarnsMen(world, winner);
        if (wasVarns) provokeVarn(world, winner);
    }
    return kDone;
}

ScoutResult endScouting(World& world, const March& march, bool isWatched, scoutEnd& reply) {
    const Goal goal = findGoal(world, march.lord, march.goalNode());
    const int64_t arrival = march.arrival();
    reply.set_actionid(march.action.id());
    reply.set_scoutendtime(arrival);
    reply.set_dstnodeid(goal.nodeId);
    reply.set_dstnodetype(static_cast<int>(goal.type));
    reply.set_dstcityname(march.action.destnodename());
    TroopInfo& troop = march.troop();
    troop.set_nodeid(march.goalNode());
    const Process wayHome = isWatched ? kGoingHome : kSettled;
    // This has to come before team 0 is read below, as a troop without soldiers has none.
    if (goal.type == NodeType{} || troop.teaminfo().empty()) {
        march.goHome(arrival, wayHome);
        return kNobodyThere;
    }
    describe(world, goal, reply);
    noteDeed(world, march.lord, "scoutEnd", {.value = march.action.actiontype(), .kind = static_cast<int>(goal.type)});
    TeamInfo& scouts = *troop.mutable_teaminfo(0);
    const int sent = scouts.quantity();
    const auto lost = static_cast<int>(getScoutLost(sent, countSpies(reply)));
    const int type = scouts.soldiertype();
    auto& party = *reply.add_attackinfo();
    party.set_rolename(march.lord.getRole().name());
    party.set_troopnodeid(march.lord.getCity().nodeid());
    party.set_troopname(troop.name());
    party.set_soldiertype(type);
    party.set_soldiercount(sent);
    if (lost > 0) {
        // The injured are a part of the lost. They go to the infirmary and not home with the
        // troop, so the troop shrinks by all who were lost.
        const int injured = countInjured(lost);
        if (injured > 0) {
            party.set_injuredteamid(addSoldiers(march.lord.getInfirmary(), type, injured, world.makeId()).id());
        }
        scouts.set_quantity(sent - lost);
    }
    // Of 10 sent with 4 lost, 6 ride home and were seen. With 10 lost the troop is emptied so that
    // it can be disbanded, and its march goes first, because a march has to find its troop.
    if (lost >= sent) {
        troop.clear_teaminfo();
        march.remove();
        disbandEmptyTroops(march.lord);
        return kCaught;
    }
    march.goHome(arrival, wayHome);
    return lost > 0 ? kSeen : kUnseen;
}

void settle(World& world, const March& march) {
    // Looked up first, because goHome() makes the goal the place he came from, and the owner found
    // there would be another.
    Lord* victim = findGoal(world, march.lord, march.goalNode()).owner;
    // A goal without an owner gives null here, and a lord without an account gets no report.
    const auto tell = [&world](Lord* lord, const auto& report) {
        if (lord != nullptr && !lord->getAccount().empty()) world.tell(*lord, report);
    };
    if (march.is(Order::Scout)) {
        scoutEnd report;
        const ScoutResult result = endScouting(world, march, false, report);
        report.set_operatestatus(result.own);
        tell(&march.lord, report);
        report.set_operatestatus(result.foreign);
        tell(victim, report);
    } else if (march.isBattling()) {
        battleEnd report;
        // Ends the battle for all who fight in it, not for this march alone, whose action may be
        // gone afterwards.
        report.set_operatestatus(endBattle(world, march.action.battleid(), false, report));
        for (const auto& role : report.roleinfo()) tell(world.findLord(role.roleid()), report);
    } else {
        const int node = march.goalNode();
        Lord& attacker = march.lord;
        // A copy, like the node above, because endMarch() may remove the action or turn it into a
        // garrison order. comesToHelp() needs the order he came with.
        const ActionInfo action = march.action;
        marchEnd report;
        report.set_actionid(march.action.id());
        report.set_operatestatus(endMarch(world, march, false, report));
        if (report.operatestatus() == kRobbed) {
            tell(&attacker, report);
            tell(victim, report);
        }
        // Only joinBattle() sets the battle id, so without one nobody fights. A march that merely
        // stays or turns back gets no report here.
        if (!report.has_battleid()) return;
        // Who sits at a client has to know of a battle before he hears of its end.
        for (const auto& lord : world.getLords()) {
            if (world.isPlayed(*lord) && isConcerned(*lord, node) && !comesToHelp(attacker, action, *lord))
                tell(lord.get(), report);
        }
    }
}
