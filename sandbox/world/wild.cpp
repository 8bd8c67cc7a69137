#include "localdb/VarMgr.h"
#include "model/guide/MissionIds.h"
#include "model/world/RebelFight.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// Where something can lie around a city, and what.
struct Spot {
    int x;
    int y;
    int kind;
};
constexpr Spot kSpots[] = {{11, 5, 11}, {19, 5, 12}, {11, 8, 21}, {12, 13, 22}, {19, 13, 23}, {19, 8, 24}};

constexpr int kLeastCamp = 21;
bool isCamp(int kind) {
    return kind >= kLeastCamp;
}

/// Robbers are enough for three bands, but no match for those who are sent against them.
constexpr int kLeastLevel = 5;

/// From the next level on they carry shields.
constexpr int kMostLevel = 20;

/// All whom he could send at once: his largest troop, and the soldiers at home.
TroopInfo getFullTroop(Lord& lord) {
    const auto count = [](const TroopInfo& troop) {
        int soldiers = 0;
        for (const TeamInfo& team : troop.teaminfo()) soldiers += troop.heroid() != 0 ? team.quantity() : 0;
        return soldiers;
    };
    const auto& troops = lord.getLogin().troopinfo();
    TroopInfo full = *std::ranges::max_element(troops, {}, count);
    if (count(full) == 0) return full;
    // They fight as one team with those of their kind.
    for (const TeamInfo& team : lord.getGarrison().teaminfo())
        addSoldiers(full, team.soldiertype(), team.quantity(), team.id());
    return full;
}

/// Sets the highest level that is right for a camp of this kind. Whether there is one.
template <class Test>
bool setLevel(loginToCp::WildInfo& camp, int kind, int most, const Test& isRight) {
    for (int level = most; level >= kLeastLevel; --level) {
        camp.set_basewildid(1000 * kind + level);
        if (isRight()) return true;
    }
    return false;
}

/// He has beaten the captain: only Lord Varn's own camp is left, as large as riders can beat. Whether it is new.
bool pitchVarnsCamp(World& world, Lord& lord, const TroopInfo& troop) {
    constexpr int kKind = 31;
    constexpr int kLargest = 30;
    constexpr double kMostLosses = 0.35;
    auto* nodes = lord.getLogin().mutable_wildinfo();
    const auto isFree = [](const auto& one) { return isCamp(one.basewildid() / 1000) && !one.isoccupied(); };
    // It was pitched last: nobody has slept there before.
    const auto last = std::find_if(nodes->rbegin(), nodes->rend(), isFree);
    if (last == nodes->rend()) return false;
    const int id = last->id();
    const int before = nodes->size();
    eraseFrom(nodes, [&](const auto& one) { return isFree(one) && one.id() != id; });
    auto& camp = *findIn(nodes, isFree);
    const int old = camp.basewildid();
    setLevel(camp, kKind, kLargest, [&] {
        return foreseeLosses(world, lord, troop, findGoal(world, lord, camp.nodeid()), {}) <= kMostLosses;
    });
    return camp.basewildid() != old || nodes->size() != before;
}

/// Lord Varn's camp was the last one, and he is still new: others come after a while, so that he has somebody to fight.
bool isLeftWithoutFoes(const Lord& lord) {
    return getMission(lord) > kWinWithRiders && getMission(lord) < kSeeFamousTown;
}

/// Those whom a newcomer is sent against are bolder each time, as far as his full troop can beat them without losing
/// more than a part. The second time one camp hides a chest, and needs a banner. Whether anything has changed.
bool matchRobbers(World& world, Lord& lord) {
    constexpr int kHorn = 15017;
    constexpr int kBanner = 15018;
    struct Match {
        int mission;
        double mostLosses;
        /// What he has for the fight.
        std::vector<int> props;
        int mostLevel = kMostLevel;
        /// Some camps are smaller, and others cost more and are worth more.
        bool isMixed = false;
    };
    static const Match kMatches[] = {
        {kWinFirstBattle, 0.18, {}, 12, true}, {kWinNextBattle, 0.15, {}}, {kWinThirdBattle, 0.2, {kHorn}}};
    static const Match kLater{0, 0.2, {}, kMostLevel, true};
    constexpr int kGrade = 4;
    constexpr int kMostOfChest = 30;
    const int mission = getMission(lord);
    const bool isSent = isSentAgainstRobbers(lord);
    if ((!isSent && !isLeftWithoutFoes(lord)) || lord.getLogin().troopinfo().empty()) return false;
    const TroopInfo troop = getFullTroop(lord);
    if (mission == kWinWithRiders) return pitchVarnsCamp(world, lord, troop);
    const Match* match = isSent ? std::ranges::find(kMatches, mission, &Match::mission) : &kLater;
    if (match == std::end(kMatches)) return false;
    constexpr double kBoldness[] = {1, 0.5, 1.25};
    /// Whoever finds the captain asleep.
    constexpr double kSurprise = 0.65;
    size_t place = 0;
    bool hasChanged = false;
    bool hasChest = mission != kWinNextBattle;
    for (auto& node : *lord.getLogin().mutable_wildinfo()) {
        const int before = node.basewildid();
        if (!isCamp(before / 1000) || node.isoccupied()) continue;
        const int kind = kLeastCamp + (before / 1000 - kLeastCamp) % kGrade;
        const auto foresee = [&](const std::vector<int>& props) {
            return foreseeLosses(world, lord, troop, findGoal(world, lord, node.nodeid()), props);
        };
        const auto needsBanner = [&] { return foresee({}) >= kFairLoss && foresee({kBanner}) < kFairLoss; };
        const bool isChest = !hasChest && setLevel(node, kind + kGrade, kMostOfChest, needsBanner);
        hasChest = hasChest || isChest;
        const bool isFirst = place == 0;
        const double boldness = match->isMixed                          ? kBoldness[place % std::size(kBoldness)]
                                : mission == kWinThirdBattle && isFirst ? kSurprise
                                                                        : 1;
        ++place;
        // He sleeps in one camp alone, however weak his guest is.
        const auto isHisPlace = [&] {
            return mission != kWinThirdBattle || sleepsCaptain(node.basewildid() % 1000) == isFirst;
        };
        const auto isRight = [&] { return isHisPlace() && foresee(match->props) <= boldness * match->mostLosses; };
        if (!isChest && !setLevel(node, kind, match->mostLevel, isRight))
            setLevel(node, kind, kLeastLevel + 1, isHisPlace);
        hasChanged = hasChanged || node.basewildid() != before;
    }
    return hasChanged;
}

int64_t getPeriod() {
    return int64_t{std::max(VarMgr::sm_iMaxHoursOfOneOffWild, 1)} * 3'600'000;
}

/// Whoever has grown finds one camp that is worth all his men, and has more to win.
void pitchStronghold(World& world, Lord& lord, loginToCp::WildInfo& camp) {
    constexpr int kKind = 28;
    constexpr int kMost = 120;
    constexpr double kMostLosses = 0.09;
    const TroopInfo troop = getFullTroop(lord);
    const int usual = camp.basewildid();
    const auto isWorthy = [&] {
        return foreseeLosses(world, lord, troop, findGoal(world, lord, camp.nodeid()), {}) <= kMostLosses;
    };
    if (!setLevel(camp, kKind, kMost, isWorthy)) camp.set_basewildid(usual);
}

/// False where something lies there already.
bool fillSpot(World& world, Lord& lord, const Spot& spot, int64_t born) {
    auto* nodes = lord.getLogin().mutable_wildinfo();
    const int nodeId = 5'000'000 + 1000 * spot.x + spot.y;
    if (findIn(nodes, [nodeId](const auto& one) { return one.nodeid() == nodeId; }) != nullptr) return false;
    auto& node = *nodes->Add();
    node.set_id(static_cast<int>(world.makeId()));
    node.set_nodeid(nodeId);
    const int least = isCamp(spot.kind) ? kLeastLevel : 1;
    node.set_basewildid(1000 * spot.kind + std::max(lord.getRole().level() / 4 + world.random(5), least));
    node.set_millisborn(born);
    node.set_lifeperiod(getPeriod());
    node.set_isoccupied(false);
    if (spot.kind == std::rbegin(kSpots)->kind && getMission(lord) >= kSeeFamousTown &&
        !lord.getLogin().troopinfo().empty())
        pitchStronghold(world, lord, node);
    return true;
}

/// Whoever comes back camps in another way than those before him, and than his neighbours.
int chooseOtherKind(const Lord& lord, int before) {
    constexpr int kKinds = 4;
    for (int step = 1; step < kKinds; ++step) {
        const int kind = kLeastCamp + (before - kLeastCamp + step) % kKinds;
        const auto isThere = [kind](const auto& node) { return node.basewildid() / 1000 == kind; };
        if (std::ranges::none_of(lord.getLogin().wildinfo(), isThere)) return kind;
    }
    return before;
}

/// Rebels come back to a place that he has freed. False where they are everywhere.
bool bringBand(World& world, Lord& lord) {
    constexpr int64_t kUntilNext = 180'000;
    lord.peaceEnds = world.now() + kUntilNext;
    return std::ranges::any_of(kSpots, [&](const Spot& spot) {
        if (!isCamp(spot.kind)) return false;
        const Spot other{spot.x, spot.y, chooseOtherKind(lord, spot.kind)};
        return fillSpot(world, lord, other, world.now() - world.now() % getPeriod());
    });
}

void describe(const Lord& lord, getWildMapInfo& reply) {
    for (const auto& node : lord.getLogin().wildinfo()) {
        auto& info = *reply.add_wildinfo();
        info.set_wildid(node.id());
        info.set_nodeid(node.nodeid());
        info.set_basewildid(node.basewildid());
        info.set_generatetime(node.millisborn());
        info.set_lifeperiod(node.lifeperiod());
        info.set_isoccupy(node.isoccupied());
    }
}

/// The operands: the lord, and his city.
int tellWildMap(const Ask& ask, getWildMapInfo& reply) {
    findWild(ask.world, ask.lord());
    matchRobbers(ask.world, ask.lord());
    describe(ask.lord(), reply);
    return kDone;
}

/// The operands: the lord, and the wild land.
int leaveWild(const Ask& ask, abandonWildOccupy& reply) {
    const auto id = static_cast<int>(ask.number(1));
    auto* nodes = ask.lord().getLogin().mutable_wildinfo();
    const auto isIt = [id](const auto& one) { return one.id() == id && one.isoccupied(); };
    if (findIn(nodes, isIt) == nullptr) return kUnknown;
    eraseFrom(nodes, isIt);
    reply.set_wildid(id);
    reply.set_settleaccounttime(ask.world.now());
    return kDone;
}

}  // namespace

bool findWild(World& world, Lord& lord) {
    auto* nodes = lord.getLogin().mutable_wildinfo();
    const int64_t now = world.now();
    const int64_t start = now - now % getPeriod();
    const bool isDealt = findIn(nodes, [start](const auto& one) {
                             return one.lifeperiod() > 0 && one.millisborn() == start;
                         }) != nullptr;
    // What a newcomer has freed stays free: those who are left go on camping there, and others come one by one.
    const bool isFreed = lord.peaceEnds > 0 && getMission(lord) < kSeeFamousTown;
    for (auto& node : *nodes) {
        if (isFreed && isCamp(node.basewildid() / 1000) && !node.isoccupied()) node.set_millisborn(start);
    }
    eraseFrom(nodes, [=](const auto& one) {
        return one.isoccupied() ? one.millisborn() + VarMgr::sm_iMaxMillisOfOccupiedWild <= now
                                : one.millisborn() < start;
    });
    if (isDealt) return false;
    for (const Spot& spot : kSpots) {
        if (!isFreed || !isCamp(spot.kind)) fillSpot(world, lord, spot, start);
    }
    return true;
}

void bringRobbers(World& world, Lord& lord) {
    const bool isSent = isSentAgainstRobbers(lord);
    if (!isSent && !isLeftWithoutFoes(lord)) return;
    bool hasCome = findWild(world, lord);
    const auto& nodes = lord.getLogin().wildinfo();
    const auto bands = std::ranges::count_if(
        nodes, [](const auto& node) { return !node.isoccupied() && isCamp(node.basewildid() / 1000); });
    // Lord Varn takes the last camp that is left. Others are there to choose from, and come back one by one.
    const auto needed = !isSent                              ? bands + (lord.peaceEnds <= world.now() ? 1 : 0)
                        : getMission(lord) == kWinWithRiders ? 1
                                                             : 2;
    for (auto more = bands; more < needed && bringBand(world, lord); ++more) hasCome = true;
    if (!matchRobbers(world, lord) && !hasCome) return;
    getWildMapInfo map;
    describe(lord, map);
    if (world.isPlayed(lord)) world.tell(lord, map);
}

void addWild(World& world) {
    world.on(tellWildMap);
    world.on(leaveWild);
    world.often([](World& world, Lord& player) {
        if (isLeftWithoutFoes(player) && player.peaceEnds <= world.now()) bringRobbers(world, player);
    });
}
