/*
 * Works out who holds a wonder and what that brings him. An occupier counts first, then Lord Varn,
 * then the alliance that held the wonder of old; findHolder and describeHolder both keep to this
 * order. Varn's home is not stored but derived from the present occupiers, so once a lord takes
 * it, the next free one in the list is his. tellHolder and findWonderHolder both read the answer
 * that describeHolder puts together.
 */
#include "model/world/Wonders.h"

#include <algorithm>
#include <ranges>

#include "base/NodeId.h"
#include "base/Search.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/BaseWonderDat.h"
#include "model/world/Scouted.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/Revenge.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// The alliances that have held wonders since long ago; 0 for nobody.
constexpr int64_t kDawnWatch = 9001;
constexpr int64_t kIronOath = 9002;
// Wonder 9 goes to the first alliance, 7 to the second and 12 to nobody, unless one of them is the
// tower: the test for 4 comes before that for 3.
int64_t getOldHolder(const BaseWonderLoc& wonder) {
    const int id = wonder.getWonderId();
    if (id % 4 == 0 || id == kDawnTower) return 0;
    return id % 3 == 0 ? kDawnWatch : kIronOath;
}

/// Null for a wonder that no alliance holds.
League* findHolder(World& world, const BaseWonderLoc& wonder, const Lord* occupier) {
    // An occupier ends the search, even if no alliance is found for him; the old holders no longer
    // matter then.
    if (occupier != nullptr) return findLeague(world, *occupier);
    if (isVarnsHome(world, getNodeId(wonder))) return nullptr;
    League* league = world.findLeague(getOldHolder(wonder));
    return league != nullptr && !league->isDissolved() ? league : nullptr;
}

/// Whoever takes one of them from Lord Varn finds him in the next.
constexpr int kVarnsHomes[] = {kDawnTower, 1, 4, 5, 2};
/// Those that nobody has taken yet.
std::vector<int> listVarnsWonders(const World& world) {
    // Node ids in the order of kVarnsHomes, on which findVarnsHome relies: once the tower and
    // wonder 1 are occupied, wonder 4 comes first.
    std::vector<int> left;
    const std::map<int, Lord*> occupiers = listOccupiers(world);
    for (const int id : kVarnsHomes) {
        const auto isMeant = [id](const BaseWonderLoc& one) { return one.getWonderId() == id; };
        const BaseWonderLoc* wonder = findFirst(rowsOf<BaseWonderLoc>().getRows(), isMeant);
        if (wonder != nullptr && !occupiers.contains(getNodeId(*wonder))) left.push_back(getNodeId(*wonder));
    }
    return left;
}

/// Of props: soldiers who wait in the bag.
constexpr int kHires = 2;

/// His largest troop with all who will be well again or wait in his bag.
TroopInfo gatherArmy(World& world, const Lord& lord) {
    const auto& troops = lord.getLogin().troopinfo();
    // Troops of other types count as 0 men. The lord needs at least one troop here. The result is
    // a copy, so what is added below leaves his own data alone.
    TroopInfo army = *std::ranges::max_element(troops, {}, [](const TroopInfo& troop) {
        return troop.type() == static_cast<int>(TroopType::Formed) ? countMen(troop) : 0;
    });
    for (const TroopInfo& troop : troops) {
        if (troop.type() != static_cast<int>(TroopType::Injured)) continue;
        for (const TeamInfo& team : troop.teaminfo()) addSoldiers(army, team.soldiertype(), team.quantity(), team.id());
    }
    for (const auto& held : lord.getLogin().knapsackinfo()) {
        const BaseProperty* prop = rowsOf<BaseProperty>().find(held.propid());
        if (prop != nullptr && prop->getType() == kHires)
            addSoldiers(army, toInt(prop->getEffect()), held.count(), world.makeId());
    }
    return army;
}

/// The operands: the lord, and the place.
int tellHolder(const Ask& ask, getWonderInfo& reply) {
    const auto nodeId = static_cast<int>(ask.number(1));
    // describeHolder uses the row unchecked, so a node without a wonder has to stop here.
    if (getBaseWonderLocByNodeId(nodeId) == nullptr) return kUnknown;
    populate(ask.world);
    reply = describeHolder(ask.world, nodeId);
    // All of his ride along.
    const std::optional<Revenge> ride = findVarnsRide(ask.lord());
    if (ride && ride->home == nodeId) reply.set_membernum(ride->riders);
    return kDone;
}

/// The operand: the lord.
int pray(const Ask& ask, worship& reply) {
    constexpr int kPrayersForAGift = 3;
    constexpr int kGift = 10;
    loginToCp::RoleInfo& role = ask.lord().getRole();
    if (role.lastworshiptime() >= getStartOfGameDay(ask.world.now())) return kNotYet;
    const BaseVip* vip = rowsOf<BaseVip>().find(role.viplevel());
    role.set_lastworshiptime(ask.world.now());
    ask.lord().earn({.coin = getWorshipCoins(role.level(), vip != nullptr && vip->getWorship())});
    if (ask.world.random(kPrayersForAGift) == 0) {
        reply.set_gainmoney(kGift);
        ask.lord().earn({.diamonds = kGift});
    }
    return kDone;
}

}  // namespace

// Fills the answer in layers, the later ones overwriting the earlier: Varn, the alliance, the
// occupier. Varn and an alliance exclude each other, as findHolder gives null at his home while
// nobody occupies it. The node must be that of a wonder.
getWonderInfo describeHolder(World& world, int wonderNodeId) {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(wonderNodeId);
    const Lord* occupier = findOccupier(world, wonderNodeId);
    const League* league = findHolder(world, *wonder, occupier);
    getWonderInfo holder;
    if (occupier == nullptr && isVarnsHome(world, wonderNodeId)) {
        // He and his riders are no alliance that lords could join.
        holder.set_occupyalliance(kVarnsRiders);
        holder.set_occupyname("Lord Varn");
        holder.set_allianceleader("Lord Varn");
        holder.set_alliancelevel(9);
        holder.set_membernum(900);
    }
    if (league != nullptr) {
        const std::vector<Lord*> members = listMembers(world, *league);
        holder.set_occupyalliance(league->getName());
        // The leader has to come first in listMembers, and the list must not be empty.
        holder.set_allianceleader(members[0]->getRole().name());
        // The strongest of those who were there, beside the leader.
        const Lord* conqueror = nullptr;
        for (const Lord* member : members) {
            // Members with an account are passed over; if nobody else remains, the leader's name
            // is shown.
            if (member == members[0] || !member->getAccount().empty()) continue;
            if (conqueror == nullptr || member->getRole().currstrength() > conqueror->getRole().currstrength())
                conqueror = member;
        }
        holder.set_occupyname((conqueror != nullptr ? conqueror : members[0])->getRole().name());
        holder.set_alliancelevel(league->getInfo().alliancelevel());
        holder.set_membernum(league->getMembers().size());
        // The largest wonder of a land makes its holders lords of the land.
        if (wonder->getNodeType() == static_cast<int>(NodeType::MiddleWonder)) {
            holder.set_zhuhoutype(wonder->getLand());
            holder.set_isoccupantguardian(true);
        }
    }
    if (occupier != nullptr) {
        holder.set_occupyname(occupier->getRole().name());
        holder.set_occupyalliance(occupier->getRole().alliancename());
    }
    return holder;
}

int countWonders(World& world, const League& league) {
    return static_cast<int>(std::ranges::count_if(getBaseWonderLocArray(), [&](const auto& wonder) {
        return findHolder(world, *wonder, findOccupier(world, getNodeId(*wonder))) == &league;
    }));
}

int findVarnsHome(const World& world) {
    const std::vector<int> left = listVarnsWonders(world);
    return left.empty() ? 0 : left.front();
}

int countVarnsLosses(const World& world) {
    return static_cast<int>(std::size(kVarnsHomes) - listVarnsWonders(world).size());
}

bool isVarnsHome(const World& world, int nodeId) {
    // Without the look at the row, node 0 would pass for his home once he has none left.
    return getBaseWonderLocByNodeId(nodeId) != nullptr && findVarnsHome(world) == nodeId;
}

bool holdsVarnHisTower(const World& world) {
    const BaseWonderLoc* home = getBaseWonderLocByNodeId(findVarnsHome(world));
    return home != nullptr && home->getWonderId() == kDawnTower;
}

const Lord* findWonderHolder(World& world, int nodeId) {
    if (getBaseWonderLocByNodeId(nodeId) == nullptr) return nullptr;
    // Goes by the name that is shown: the occupier's, or else that of the alliance's conqueror or
    // leader. An empty name is kept from matching a lord.
    const std::string name = describeHolder(world, nodeId).occupyname();
    return world.findLord([&name](const Lord& lord) { return !name.empty() && lord.getRole().name() == name; });
}

// Looks for the highest level at which Varn's men still leave the winner enough of his army, and
// keeps it in his state as the member number.
void gatherVarnsMen(World& world, Lord& winner) {
    const int home = findVarnsHome(world);
    if (home == 0) return;
    // So many more would just do.
    constexpr double kLacking = 0.1;
    constexpr int kMost = 4;
    // Nobody calls it a victory when hardly anybody is left.
    constexpr double kWorstLoss = 0.8;
    // Who can't train them at once wins without them, also after a fight at his gate.
    constexpr double kLossWithoutThem = 0.6;
    TroopInfo army = gatherArmy(world, winner);
    // For an army of 2000 he must be able to train 200 spearmen at once. The army is then reckoned
    // a tenth larger, and the limit for foreseen losses is 0.8 instead of 0.6.
    const bool canTrain = countSpearmenAtOnce(winner) >= kLacking * countMen(army);
    for (TeamInfo& team : *army.mutable_teaminfo())
        team.set_quantity(toInt((canTrain ? 1 + kLacking : 1) * team.quantity()));
    Goal goal = findGoal(world, winner, home);
    // For a goal of level 10 these are 10 to 39 if he can train, else 1 to 39.
    const auto levels = std::views::iota(canTrain ? goal.level : 1, kMost * goal.level);
    // This is a binary search, so foreseen losses must not shrink as the level grows. Each probe
    // overwrites goal.level; the bounds above were taken before.
    const auto tooStrong = std::ranges::partition_point(levels, [&](int level) {
        goal.level = level;
        return foreseeLosses(world, winner, army, goal) < (canTrain ? kWorstLoss : kLossWithoutThem);
    });
    // One below the first level that is too strong. If no level is, the end of the range is used,
    // which makes 39 in the example. The result is at least 1.
    winner.state.mutable_getwonderinfo()->set_membernum(std::max(*tooStrong - 1, 1));
}

void bringWonderGifts(World& world, Lord& holder, int nodeId) {
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(nodeId);
    if (wonder == nullptr) return;
    sendProps gifts;
    for (const Ref<BaseProperty>& prop : rowsOf<BaseProperty>().getRows()) {
        if (prop->getType() != kHires || static_cast<int>(prop->getEffect()) != wonder->getSoldierId()) continue;
        auto& soldiers = *gifts.add_props();
        soldiers.set_propid(prop->getId());
        soldiers.set_quantity(wonder->getCount());
        holder.addProps(prop->getId(), wonder->getCount());
    }
    for (int i = 0; i < wonder->getEquipCount(); ++i) {
        auto& piece = *holder.getEquipment()->Add();
        piece.set_id(world.makeId());
        piece.set_baseequipmentid(wonder->getEquipId());
        auto& told = *gifts.add_equipments();
        told.set_equipid(piece.id());
        told.set_baseequipmentid(piece.baseequipmentid());
    }
    world.tell(holder, gifts);
}

void addWonders(World& world) {
    world.on(tellHolder);
    world.on(pray);
    // With the new day, as all that comes daily.
    world.often([day = getGameDay(world.now())](World& world, Lord& player) mutable {
        const int64_t today = getGameDay(world.now());
        if (today <= day) return;
        day = today;
        for (const int nodeId : findHoldings(world, player).places) bringWonderGifts(world, player, nodeId);
    });
}
