/*
 * Shows the player riders who come to rob him, and tells whether the way to his gate is free for
 * them. A ride is described anew from its Revenge each time, in the form of an ordinary action, so
 * that warn() and the login can treat it like any march. The id ties announce() to the arrive()
 * that ends it.
 */
#include "sandbox/world/Revenge.h"

#include "model/guide/MissionIds.h"
#include "sandbox/world/March.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// What the player's watchmen see.
ActionInfo describeRide(const Lord& player, const Revenge& revenge) {
    ActionInfo ride;
    ride.set_id(revenge.id);
    ride.set_actiontype(static_cast<int>(Order::Rob));
    ride.add_actionpath(revenge.home);
    ride.add_actionpath(player.getCity().nodeid());
    ride.set_actionspeed(1);
    ride.set_starttime(revenge.start);
    // The client gets a duration and no arrival: from 10000 to 70000 it is 60000.
    ride.set_needtime(static_cast<int>(revenge.arrival - revenge.start));
    ride.set_processstatus(kUnderWay);
    return ride;
}

// goHome() changes the order to Garrison, so an army on its way back no longer counts as armed.
bool isArmed(const March& march) {
    return !march.is(Order::Scout) && !march.is(Order::Garrison);
}

}  // namespace

std::optional<Revenge> findRevenge(World& world, const Lord& player) {
    const std::optional<Revenge> robbed = findRobbedRide(world, player);
    // Varn's riders are looked for only when nobody who was robbed is riding.
    return robbed ? robbed : findVarnsRide(player);
}

bool isGateFree(World& world, const Lord& player) {
    const auto threatens = [&](const March& march) {
        // Armies that already fight at his gate count too, not only those still on the way.
        return isArmed(march) && &march.lord != &player && march.goalNode() == player.getCity().nodeid();
    };
    // Whoever waits for Lord Varn's riders meets them first.
    return getMission(player) != kStopRiders && !isProtected(player, world.now()) &&
           findMarches(world, threatens).empty();
}

bool isAttacking(const World& world, const Lord& player) {
    return !findMarches(world, [&](const March& march) { return isArmed(march) && &march.lord == &player; }).empty();
}

void announce(World& world, Lord& player, const Revenge& revenge) {
    // The description lives only for this call, which is enough, as warn() copies what it needs.
    warn(world, player, describeRide(player, revenge));
}

void arrive(World& world, Lord& player, int64_t id) {
    actionWithdraw end;
    end.set_actionid(id);
    world.tell(player, end);
}

void tellOfRevenge(World& world, const Lord& player, loginToCp& login) {
    if (const std::optional<Revenge> revenge = findRevenge(world, player))
        *login.add_actioninfo() = describeRide(player, *revenge);
}
