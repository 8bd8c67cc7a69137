/*
 * Carries out a lord's orders to troops that stand at his city, and starts the march home for a
 * troop elsewhere. Both handlers get their troop through findResting and refuse with kBusyTroop
 * unless it rests at home. sendHome serves other code: it builds on sendTroop and then tells the
 * client about the way.
 */
#include "model/ModelTypes.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// One that stands somewhere; null when it marches, fights, or isn't there. The first operands are the lord and it.
TroopInfo* findResting(const Ask& ask) {
    TroopInfo* troop = ask.lord().findTroop(ask.number(1));
    const bool isFormed = troop != nullptr && troop->type() == static_cast<int>(TroopType::Formed);
    return isFormed && troop->status() <= kInside ? troop : nullptr;
}

bool isAtHome(const Lord& lord, const TroopInfo& troop) {
    return troop.nodeid() == lord.getCity().nodeid();
}

int disband(const Ask& ask, disbandTroop& reply) {
    Lord& lord = ask.lord();
    TroopInfo* troop = findResting(ask);
    if (troop == nullptr || !isAtHome(lord, *troop)) return kBusyTroop;
    // Taken now, since the troop is gone once disbandEmptyTroops has run.
    reply.set_troopid(troop->id());
    for (const TeamInfo& team : troop->teaminfo()) {
        addSoldiers(lord.getGarrison(), team.soldiertype(), team.quantity(), team.id());
    }
    // The soldiers are in the garrison by now. Emptying the troop keeps them from counting twice
    // and lets disbandEmptyTroops find it.
    troop->clear_teaminfo();
    disbandEmptyTroops(lord);
    return kDone;
}

/// The third operand is where it stands now: 0 in front of the wall, 1 behind it.
int goInOrOut(const Ask& ask, troopInOutCity& /*reply*/) {
    TroopInfo* troop = findResting(ask);
    // Comparing with the status the client saw stops a repeated or late request from moving the
    // troop back again.
    if (troop == nullptr || !isAtHome(ask.lord(), *troop) || troop->status() != ask.number(2)) return kBusyTroop;
    // Swaps the two resting states: 0 becomes 1, and 1 becomes 0.
    troop->set_status(kInside - troop->status());
    troop->set_garrisonstatus(troop->status());
    return kDone;
}

}  // namespace

void sendHome(World& world, Lord& lord, TroopInfo& troop, int64_t start) {
    const Goal home = findGoal(world, lord, lord.getCity().nodeid());
    ActionInfo& action = sendTroop(world, lord, troop, home, Order::Garrison);
    // Replaces the start that sendTroop has set, so the caller can let the way begin at another
    // moment than now. The message below reads the action after this and so carries the same time.
    action.set_starttime(start);
    action.set_processstatus(kGoingHome);
    action.set_isdiplomacy(true);

    actionStart way;
    way.set_actionid(action.id());
    way.set_starttime(action.starttime());
    way.set_needtime(action.needtime());
    way.set_actionspeed(action.actionspeed());
    auto& path = *way.add_repatriateretinfo();
    *path.mutable_pathnodeid() = action.actionpath();
    path.set_troopid(troop.id());
    path.set_dstnodename(home.name);
    if (world.isPlayed(lord)) world.tell(lord, way);
}

void addOrders(World& world) {
    world.on(disband);
    world.on(goInOrOut);
}
