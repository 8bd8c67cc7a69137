#include <algorithm>

#include "base/NodeId.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/Revenge.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

// Whoever takes a wonder from Lord Varn has his riders at the gate soon after.

namespace {

/// The player first sees how he has won, and reads what he writes.
constexpr int64_t kSaddles = 75'000;
/// Who is away can still come home.
constexpr int64_t kRides = 90'000;
constexpr int64_t kLooksAgain = 10'000;
/// From one time to the next.
constexpr int64_t kRests = 300'000;

/// So many have to be beaten for each horse that stays.
constexpr int kRidersForAHorse = 40;

// His last ride is kept as the start of a march. Until he sets out it lasts no time, and begins when he wants to. Its
// operand tells how many ride.

/// The status of the ride then.
constexpr int kIsOver = 1;

bool isUnderWay(const actionStart& ride) {
    return ride.operatestatus() != kIsOver && ride.needtime() > 0;
}

int countFighters(const Lord& player) {
    int fighters = 0;
    for (const TroopInfo& troop : player.getLogin().troopinfo()) {
        for (const TeamInfo& team : troop.teaminfo())
            fighters += SoldierKind{team.soldiertype()}.isFighter() ? team.quantity() : 0;
    }
    return fighters;
}

/// He has seen what stands on the wall.
int countRiders(Lord& player) {
    constexpr double kPart = 1.6;
    // Two digits tell enough.
    int riders = std::max(toInt(kPart * countFighters(player)), 1) + countShotFromWall(player);
    int step = 1;
    for (; riders >= 100; riders /= 10) step *= 10;
    return riders * step;
}

/// They guard a place of his, and his city has nobody who could hold the gate.
bool areMostElsewhere(const Lord& player) {
    int home = 0;
    int elsewhere = 0;
    for (const TroopInfo& troop : player.getLogin().troopinfo()) {
        const bool isAway = isAt(troop, troop.nodeid()) && troop.nodeid() != player.getCity().nodeid();
        (isAway ? elsewhere : home) += troop.type() == static_cast<int>(TroopType::Formed) ? countMen(troop) : 0;
    }
    return elsewhere > home;
}

void ride(World& world, Lord& player) {
    if (!player.state.has_actionstart()) return;
    actionStart& ride = *player.state.mutable_actionstart();
    if (ride.operatestatus() == kIsOver || ride.starttime() + ride.needtime() > world.now()) return;
    const int home = findVarnsHome(world);
    const bool isNear = home != 0 && resolve(home).land == resolve(player.getCity().nodeid()).land;
    if (isUnderWay(ride)) {
        ride.set_operatestatus(kIsOver);
        arrive(world, player, ride.actionid());
        Raid raid = sendVarn(player, string2int(ride.inputmeta(0)));
        raid.isVarnThere = true;
        raid.horses = raid.riders / kRidersForAHorse;
        if (!raidGate(world, player, raid))
            speakAsAlly(world, player, "Varn ran past my window, " + player.getRole().name() + "! In his socks!",
                        Moment::FightIsSeen);
        return;
    }
    if (!isNear || !isGateFree(world, player) || isRobbedAngry(player) || isAttacking(world, player) ||
        areMostElsewhere(player))
        return ride.set_starttime(world.now() + kLooksAgain);
    ride.set_actionid(world.makeId());
    ride.set_starttime(world.now());
    ride.set_needtime(kRides);
    ride.add_inputmeta(std::to_string(countRiders(player)));
    ride.add_requestretinfo()->add_pathnodeid(home);
    announce(world, player, *findVarnsRide(player));
}

}  // namespace

void provokeVarn(World& world, Lord& winner) {
    if (winner.getAccount().empty() || findVarnsRide(winner)) return;
    actionStart& ride = *winner.state.mutable_actionstart();
    const int64_t start = std::max(world.now() + kSaddles, ride.starttime() + kRests);
    ride.Clear();
    ride.set_starttime(start);
}

std::optional<Revenge> findVarnsRide(const Lord& player) {
    if (!player.state.has_actionstart() || !isUnderWay(player.state.actionstart())) return std::nullopt;
    const actionStart& ride = player.state.actionstart();
    return Revenge{ride.actionid(),
                   0,
                   TranslateUI(Text::LordVarn),
                   ride.requestretinfo(0).pathnodeid(0),
                   ride.starttime(),
                   ride.starttime() + ride.needtime(),
                   string2int(ride.inputmeta(0))};
}

void addVarn(World& world) {
    world.often(ride);
}
