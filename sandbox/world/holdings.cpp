/*
 * Keeps track of the places that lords hold, and pays out the diamonds of ores. Who holds a place
 * is asked of listOccupiers and findOccupier; findHoldings splits the result into ores and other
 * places. An ore's start of digging is kept in one of two spots: in its own entry when it is held
 * without a troop, otherwise in the lord's diggings. watchDiggings keeps the latter in step and
 * has to run before a start is read from there.
 */
#include <algorithm>

#include "localdb/NodeMgr.h"
#include "model/ModelTypes.h"
#include "model/world/OccupyNode.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using OreInfo = getOccupyDiamondOre::DiamondInfo;

/// An ore gives diamonds for no longer than that.
constexpr int kMostHours = 6;

bool isOre(int nodeId) {
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    // A number without a node is no ore, so callers may pass one from a request.
    return node != nullptr && node->nodeType == NodeType::Diamond;
}

HeldPlace getKind(NodeType type) {
    if (type == NodeType::City) return HeldPlace::City;
    if (type == NodeType::SmallWonder) return HeldPlace::SmallWonder;
    // What is neither a city nor a wonder counts as a village.
    return type == NodeType::MiddleWonder ? HeldPlace::LargeWonder : HeldPlace::Village;
}

int listPlaces(const Ask& ask, getOccupyNode& reply) {
    populate(ask.world);
    Lord& lord = ask.lord();
    for (const int nodeId : findHoldings(ask.world, lord).places) {
        const Goal goal = findGoal(ask.world, lord, nodeId);
        auto& info = *reply.add_occupynodeinfo();
        info.set_occupyid(nodeId);
        info.set_nodeid(nodeId);
        info.set_nodetype(static_cast<int>(getKind(goal.type)));
        info.set_nodename(goal.name);
        // A place without an owner gets no more than its number, kind and name; levyHeldCity
        // refuses to levy it too.
        if (goal.owner == nullptr) continue;
        const loginToCp::RoleInfo& owner = goal.owner->getRole();
        info.set_rolename(owner.name());
        info.set_rolelevel(owner.level());
        info.set_raceid(owner.racetype());
        info.set_alliancename(owner.alliancename());
        info.set_halllevel(goal.owner->getLevel(iTYPE_TOWN_HALL));
        info.set_islevy(canBeLevied(lord, nodeId, ask.world.now()) ? 1 : 0);
    }
    return kDone;
}

/// An ore that his people hold without a troop; null for others.
OreInfo* findOre(Lord& lord, int nodeId) {
    return findIn(lord.state.mutable_getoccupydiamondore()->mutable_diamondinfo(),
                  [=](const OreInfo& one) { return one.orenodeid() == nodeId; });
}

// The entry goes before the diggings. Where both lack the ore, the brackets would add a start of
// 0, as if it had been dug since time began; listOres, collectOre and keepPlace therefore call
// watchDiggings first.
int64_t getStart(Lord& lord, int nodeId) {
    const OreInfo* ore = findOre(lord, nodeId);
    return ore != nullptr ? ore->producestarttime() : lord.diggings[nodeId];
}

// Writes to the same spot from which getStart reads.
void startAnew(Lord& lord, int nodeId, int64_t now) {
    if (OreInfo* ore = findOre(lord, nodeId)) return ore->set_producestarttime(now);
    lord.diggings[nodeId] = now;
}

/// Troops that have taken an ore begin to dig; those that have left it dig no more.
void watchDiggings(World& world, Lord& lord) {
    const std::vector<int> ores = findHoldings(world, lord).ores;
    std::erase_if(lord.diggings, [&ores](const auto& one) { return std::ranges::find(ores, one.first) == ores.end(); });
    // try_emplace leaves a known start alone. Overwriting it would reset the digging each time
    // this runs, which is once a second.
    for (const int ore : ores) lord.diggings.try_emplace(ore, world.now());
}

int listOres(const Ask& ask, getOccupyDiamondOre& reply) {
    watchDiggings(ask.world, ask.lord());
    for (const int nodeId : findHoldings(ask.world, ask.lord()).ores) {
        OreInfo& info = *reply.add_diamondinfo();
        info.set_orenodeid(nodeId);
        info.set_producestarttime(getStart(ask.lord(), nodeId));
    }
    return kDone;
}

/// The operands: the lord, and the ore.
int collectOre(const Ask& ask, collectDiamond& reply) {
    const auto nodeId = static_cast<int>(ask.number(1));
    if (!isOre(nodeId) || findOccupier(ask.world, nodeId) != &ask.lord()) return kUnknown;
    watchDiggings(ask.world, ask.lord());
    const int64_t dug = ask.world.now() - getStart(ask.lord(), nodeId);
    // Only full hours count, six at most. At a rate of 5, digging for 3 hours and 50 minutes gives
    // 15 diamonds, and 9 hours give 30.
    const int64_t hours = std::min<int64_t>(dug / kHour, kMostHours);
    if (hours < 1) return kNotYet;
    reply.set_nodeid(nodeId);
    reply.set_collecttime(ask.world.now());
    reply.set_diamondcount(static_cast<int>(hours) * NodeMgr::sharedInstance().getNodeInfo(nodeId)->additionRate);
    ask.lord().earn({.diamonds = reply.diamondcount()});
    // The clock starts from now, so the 50 minutes over are not carried on. A request that came
    // too early returned above and left the start alone.
    startAnew(ask.lord(), nodeId, ask.world.now());
    return kDone;
}

/// The operands: the lord, and the place.
int leavePlace(const Ask& ask, abandonOccupy& reply) {
    Lord& lord = ask.lord();
    const auto nodeId = static_cast<int>(ask.number(1));
    if (findOccupier(ask.world, nodeId) != &lord) return kUnknown;
    reply.set_dstnodeid(nodeId);
    // Troops stationed there go home, and forgetPlace removes what is held without one. A place
    // can be held either way, so both are done.
    for (TroopInfo& troop : *lord.getLogin().mutable_troopinfo()) {
        if (troop.type() == 1 && troop.status() == 0 && troop.nodeid() == nodeId)
            sendHome(ask.world, lord, troop, ask.world.now());
    }
    forgetPlace(lord, nodeId);
    return kDone;
}

}  // namespace

// Looks in both lists, so the caller needn't know whether the place is an ore. Without an entry
// nothing happens.
void forgetPlace(Lord& lord, int nodeId) {
    eraseFrom(lord.state.mutable_getoccupynode()->mutable_occupynodeinfo(),
              [=](const auto& one) { return one.nodeid() == nodeId; });
    eraseFrom(lord.state.mutable_getoccupydiamondore()->mutable_diamondinfo(),
              [=](const auto& one) { return one.orenodeid() == nodeId; });
}

// Turns a place that the lord holds now into one held without a troop. It must be called while he
// still counts as its occupier; for anybody else it does nothing. The digging is recorded first,
// so that takePlace finds its start.
void keepPlace(World& world, Lord& lord, int nodeId) {
    if (findOccupier(world, nodeId) != &lord) return;
    watchDiggings(world, lord);
    takePlace(world, lord, nodeId);
}

void takePlace(World& world, Lord& lord, int nodeId) {
    // Read before the entries are erased, or an ore already held this way would lose its start.
    const int64_t start = isOre(nodeId) ? getStart(lord, nodeId) : 0;
    // The entry is taken from all lords, the new holder included, so a place is never listed
    // twice.
    for (const auto& one : world.getLords()) forgetPlace(*one, nodeId);
    if (!isOre(nodeId)) return lord.state.mutable_getoccupynode()->add_occupynodeinfo()->set_nodeid(nodeId);
    OreInfo& ore = *lord.state.mutable_getoccupydiamondore()->add_diamondinfo();
    ore.set_orenodeid(nodeId);
    ore.set_producestarttime(start);
}

Holdings findHoldings(const World& world, const Lord& lord) {
    Holdings holdings;
    for (const auto& [nodeId, occupier] : listOccupiers(world)) {
        if (occupier == &lord) (isOre(nodeId) ? holdings.ores : holdings.places).push_back(nodeId);
    }
    return holdings;
}

void addHoldings(World& world) {
    world.on(listPlaces);
    world.on(listOres);
    world.on(collectOre);
    world.on(leavePlace);
    constexpr int64_t kSecond = 1000;
    // A troop's arrival at an ore is noticed within about a second, even if the player never opens
    // the list.
    world.every(kSecond, watchDiggings);
}
