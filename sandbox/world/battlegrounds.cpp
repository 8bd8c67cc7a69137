/*
 * Reports who fights for a place and lets a fighter call others to it. Both handlers first ask
 * findFightTime whether there is a battle at all and then go through findCombatants, which gathers
 * comers and garrison from the troops and actions of all lords. A call is also passed to hearCall,
 * which keeps it on the calling lord.
 */
#include "model/ModelTypes.h"
#include "sandbox/world/March.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kBattleOver = 20002;

/// Who fights for a place, for what, and since when he is there.
struct Combatant {
    // These refer into the world's own data, so a list of combatants is good only until lords or
    // troops change.
    const Lord& lord;
    const TroopInfo& troop;
    Order order;
    int64_t since;
};

/// Those who came for the battle, and then those who stood there before.
std::vector<Combatant> findCombatants(const World& world, int nodeId) {
    std::vector<Combatant> comers;
    std::vector<Combatant> dwellers;
    for (const auto& lord : world.getLords()) {
        for (const TroopInfo& troop : lord->getLogin().troopinfo()) {
            if (troop.type() == static_cast<int>(TroopType::Injured)) continue;
            const auto* action = findIn(&lord->getLogin().actioninfo(),
                                        [&troop](const ActionInfo& one) { return one.troopid() == troop.id(); });
            const bool fights = troop.status() == static_cast<int>(TroopStatus::Battling);
            // The last node of the path is the goal, so a place that a troop only passed on its
            // way doesn't count.
            if (action != nullptr && fights && *action->actionpath().rbegin() == nodeId) {
                // A comer's time is that of his arrival: a start at 10,000 and a way of 4,000 give
                // 14,000.
                comers.push_back(
                    {*lord, troop, static_cast<Order>(action->actiontype()), action->starttime() + action->needtime()});
            } else if (action == nullptr && troop.nodeid() == nodeId) {
                // A troop without an action stands there already; the time 0 marks it as having no
                // arrival.
                dwellers.push_back({*lord, troop, Order::Garrison, 0});
            }
        }
    }
    for (const Combatant& one : dwellers) comers.push_back(one);
    return comers;
}

/// When they fight for a place; 0 when nobody does.
int64_t findFightTime(const World& world, int nodeId) {
    const std::vector<March> fighters =
        findMarches(world, [nodeId](const March& one) { return one.isBattling() && one.goalNode() == nodeId; });
    return fighters.empty() ? 0 : getEnd(world, fighters.front());
}

/// The operands: the lord, and the place.
int describe(const Ask& ask, getBattleGroundInfo& reply) {
    const auto nodeId = static_cast<int>(ask.number(1));
    const int64_t fight = findFightTime(ask.world, nodeId);
    if (fight == 0) return kBattleOver;
    const std::vector<Combatant> fighters = findCombatants(ask.world, nodeId);
    // The first comer began it.
    int64_t begin = fight;
    // Finds the earliest arrival, skipping the 0 of garrisons. With a fight at 30,000 and arrivals
    // at 22,000 and 18,000 the start is 18,000 and the fight time 12,000; garrisons are given
    // 18,000 as their time below.
    for (const Combatant& one : fighters) begin = one.since != 0 ? std::min(begin, one.since) : begin;
    reply.set_starttime(begin);
    reply.set_fighttime(fight - begin);
    for (const Combatant& one : fighters) {
        const int men = countMen(one.troop);
        auto& info = *reply.add_battleinfo();
        info.set_troopname(one.troop.name());
        info.set_rolename(one.lord.getRole().name());
        info.set_troopsize(men);
        info.set_actiontype(static_cast<int>(one.order));
        info.set_addtime(std::max(begin, one.since));
        if (one.order == Order::Garrison) {
            reply.set_defteamsize(reply.defteamsize() + men);
        } else {
            reply.set_attteamsize(reply.attteamsize() + men);
        }
    }
    return kDone;
}

/// The operands: the lord, the place, his side, and who shall hear him. Only those who fight there are heard.
int call(const Ask& ask, battleCalling& /*reply*/) {
    enum Side { kAttackers = 1 };
    enum Hearers { kAll = 1, kAllies = 2 };
    const auto nodeId = static_cast<int>(ask.number(1));
    if (findFightTime(ask.world, nodeId) == 0) return kBattleOver;
    for (const Combatant& one : findCombatants(ask.world, nodeId)) {
        if (&one.lord != &ask.lord()) continue;
        const bool isToAllies = ask.number(3) == kAllies;
        if (isToAllies || ask.number(3) == kAll)
            callToBattle(ask.world, {ask.lord(), nodeId, ask.number(2) == kAttackers, isToAllies});
        // Leaves the call for answerCall, where an ally may answer it. Returning after the first
        // match means that a lord with several troops here calls once.
        hearCall(ask.world, ask.lord(), nodeId);
        return kDone;
    }
    return kRefused;
}

}  // namespace

void addBattlegrounds(World& world) {
    world.on(describe);
    world.on(call);
}
