#include <algorithm>
#include <ranges>
#include <set>

#include "localdb/VarMgr.h"
#include "model/guide/MissionIds.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// The land's upper left corner.
constexpr int kFirstNode = 5'000'000;

/// Where something can lie around a city, and what.
struct Spot {
    int x;
    int y;
    int kind;
};
constexpr Spot kSpots[] = {{11, 5, 11}, {19, 5, 12}, {11, 8, 21}, {19, 13, 23}, {12, 13, 22}, {19, 8, 24}};

constexpr int kLeastCamp = 21;
constexpr int kVarnsCamp = 31;
bool isCamp(int kind) {
    return kind >= kLeastCamp;
}

/// Robbers are enough for three bands, but no match for those who are sent against them.
constexpr int kLeastLevel = 5;

/// From the next level on they carry shields.
constexpr int kMostLevel = 20;

/// Of those that a hero leads.
int countLed(const TroopInfo& troop) {
    int soldiers = 0;
    for (const TeamInfo& team : troop.teaminfo()) soldiers += troop.heroid() != 0 ? team.quantity() : 0;
    return soldiers;
}

const TroopInfo& getLargestTroop(const Lord& lord) {
    return *std::ranges::max_element(lord.getLogin().troopinfo(), {}, countLed);
}

/// All whom he could send at once: his largest troop, and the soldiers at home.
TroopInfo getFullTroop(Lord& lord) {
    TroopInfo full = getLargestTroop(lord);
    if (countLed(full) == 0) return full;
    // Those who have stopped the riders go on holding the gate.
    if (getMission(lord) == kWinThirdBattle) return full;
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

int getKind(const loginToCp::WildInfo& node) {
    return WildNode::create(node.basewildid())->getWildId();
}

/// Lord Varn's camp was the last one, and he is still new: others come after a while, so that he has somebody to fight.
bool isLeftWithoutFoes(const Lord& lord) {
    return getMission(lord) > kWinWithRiders && getMission(lord) < kSeeFamousTown;
}

/// What a mission that sends a newcomer against robbers wants.
struct Raid {
    int mission;
    /// So many camps to choose from.
    int camps;
    /// So many soldiers has who comes when he is sent. Whoever has trained more has an easier fight.
    int soldiers;
    /// The part of them that each new camp costs, in turn.
    std::vector<double> losses;
    /// What he has for the fight.
    std::vector<int> props = {};
    int mostLevel = kMostLevel;
    /// They are nearly as strong as he is.
    bool isDear = false;
};

const Raid& getRaid(const Lord& lord) {
    constexpr int kHorn = 15017;
    static const Raid kRaids[] = {{kWinFirstBattle, 2, 30, {0.15, 0.23}, {}, 12},
                                  {kWinNextBattle, 2, 80, {0.5}, {}, 40, true},
                                  {kWinThirdBattle, 2, 60, {0.2}, {kHorn}},
                                  {kWinWithRiders, 1, 90, {0.5}, {}, 40, true}};
    static const Raid kLater{0, 0, 110, {0.2, 0.1, 0.25}};
    const Raid* raid = std::ranges::find(kRaids, getMission(lord), &Raid::mission);
    return raid != std::end(kRaids) ? *raid : kLater;
}

bool isFreeCamp(const loginToCp::WildInfo& node) {
    return isCamp(getKind(node)) && !node.isoccupied();
}

int countCamps(const Lord& lord) {
    return static_cast<int>(std::ranges::count_if(lord.getLogin().wildinfo(), isFreeCamp));
}

/// How many must be there now: whoever is sent against robbers finds them, and where nobody sends him they come back
/// one by one.
int countNeededCamps(const World& world, const Lord& lord) {
    static const auto kPlaces = static_cast<int>(std::ranges::count_if(kSpots, isCamp, &Spot::kind));
    if (const int foes = countFoesToBeat(lord); foes > 0) return std::clamp(foes, getRaid(lord).camps, kPlaces);
    const int bands = countCamps(lord);
    return isLeftWithoutFoes(lord) && lord.peaceEnds <= world.now() ? bands + 1 : bands;
}

/// Robbers have just come to a newcomer's land. From now on only his fights make them fewer.
class Band {
public:
    Band(World& world, Lord& lord, loginToCp::WildInfo& camp)
        : m_oWorld(world), m_oLord(lord), m_oCamp(camp), m_iBefore(countCamps(lord) - 1) {}

    void settle() {
        const Raid& raid = getRaid(m_oLord);
        const TroopInfo guests = getGuests(raid.soldiers);
        const double most = raid.losses[static_cast<size_t>(m_iBefore) % raid.losses.size()];
        const int usual = getKind(m_oCamp);
        const int kind = raid.isDear ? getStrongKind(usual) : usual;
        const auto isRight = [&] {
            return isHisPlace() && foreseeLosses(m_oWorld, m_oLord, guests,
                                                 findGoal(m_oWorld, m_oLord, m_oCamp.nodeid()), raid.props) <= most;
        };
        if (!setLevel(m_oCamp, kind, raid.mostLevel, isRight))
            setLevel(m_oCamp, kind, kLeastLevel + 1, [this] { return isHisPlace(); });
    }

private:
    /// Of the common ones, some are too weak and the next ones too strong.
    static int getStrongKind(int kind) {
        constexpr int kGrade = 4;
        return getWildGradeById(kind) == WildGrade::Common ? kind + kGrade : kind;
    }
    /// All whom he could send, but no more than whoever has only done what he was told.
    TroopInfo getGuests(int most) const {
        TroopInfo guests = getFullTroop(m_oLord);
        const int all = countMen(guests);
        for (TeamInfo& team : *guests.mutable_teaminfo())
            if (all > most) team.set_quantity(team.quantity() * most / all);
        return guests;
    }
    /// The captain sleeps in one of two camps, however weak his guest is.
    bool isHisPlace() const {
        return getMission(m_oLord) != kWinThirdBattle ||
               sleepsCaptain(m_oCamp.basewildid() % 1000) == (m_iBefore % 2 == 0);
    }

    World& m_oWorld;
    Lord& m_oLord;
    loginToCp::WildInfo& m_oCamp;
    /// So many others camp there already.
    const int m_iBefore;
};

int64_t getPeriod() {
    return int64_t{std::max(VarMgr::sm_iMaxHoursOfOneOffWild, 1)} * 3'600'000;
}

/// Whoever has grown finds one camp that is nearly as strong as his largest troop, and has more to win.
void pitchStronghold(World& world, Lord& lord, loginToCp::WildInfo& camp) {
    constexpr int kKind = 28;
    constexpr int kMost = 120;
    const TroopInfo troop = getLargestTroop(lord);
    const int usual = camp.basewildid();
    constexpr double kMostLosses = 0.5;
    const auto isWorthy = [&] {
        return foreseeLosses(world, lord, troop, findGoal(world, lord, camp.nodeid())) <= kMostLosses;
    };
    if (!setLevel(camp, kKind, kMost, isWorthy)) camp.set_basewildid(usual);
}

/// Robbers come to a newcomer when the main line says so.
bool isNewcomer(const Lord& lord) {
    return getMission(lord) != 0 && getMission(lord) < kSeeFamousTown;
}

/// False where something lies there already.
bool fillSpot(World& world, Lord& lord, const Spot& spot) {
    auto* nodes = lord.getLogin().mutable_wildinfo();
    const int nodeId = kFirstNode + 1000 * spot.x + spot.y;
    if (findIn(nodes, [nodeId](const auto& one) { return one.nodeid() == nodeId; }) != nullptr) return false;
    auto& node = *nodes->Add();
    node.set_id(static_cast<int>(world.makeId()));
    node.set_nodeid(nodeId);
    const int least = isCamp(spot.kind) ? kLeastLevel : 1;
    node.set_basewildid(1000 * spot.kind + std::max(lord.getRole().level() / 4 + world.random(5), least));
    node.set_millisborn(world.now() - world.now() % getPeriod());
    node.set_lifeperiod(getPeriod());
    node.set_isoccupied(false);
    if (!isCamp(spot.kind) || lord.getLogin().troopinfo().empty()) return true;
    if (isNewcomer(lord))
        Band(world, lord, node).settle();
    else if (spot.kind == std::rbegin(kSpots)->kind)
        pitchStronghold(world, lord, node);
    return true;
}

/// Neighbours camp in different ways.
int chooseOtherKind(const Lord& lord, int usual) {
    constexpr int kKinds = 4;
    for (int step = 0; step < kKinds; ++step) {
        const int kind = kLeastCamp + (usual - kLeastCamp + step) % kKinds;
        const auto isAlike = [kind](const auto& node) {
            return isCamp(getKind(node)) && (getKind(node) - kind) % kKinds == 0;
        };
        if (std::ranges::none_of(lord.getLogin().wildinfo(), isAlike)) return kind;
    }
    return usual;
}

/// One more band. Whoever comes later settles where nobody has been beaten yet. False where they are everywhere.
bool bringBand(World& world, Lord& lord) {
    constexpr int64_t kUntilNext = 180'000;
    lord.peaceEnds = world.now() + kUntilNext;
    const auto settle = [&](const Spot& spot) {
        return isCamp(spot.kind) && fillSpot(world, lord, {spot.x, spot.y, chooseOtherKind(lord, spot.kind)});
    };
    return getMission(lord) == kWinFirstBattle ? std::ranges::any_of(kSpots, settle)
                                               : std::ranges::any_of(kSpots | std::views::reverse, settle);
}

/// He has beaten the captain: all others flee, and where the last of them slept there is Lord Varn's own camp. Whether
/// it is new.
bool pitchVarnsCamp(World& world, Lord& lord) {
    auto* nodes = lord.getLogin().mutable_wildinfo();
    const auto isHis = [](const auto& one) { return getKind(one) == kVarnsCamp; };
    if (findIn(nodes, isHis) != nullptr) return false;
    const auto last = std::find_if(nodes->rbegin(), nodes->rend(), isFreeCamp);
    const int place = last != nodes->rend() ? last->nodeid() - kFirstNode : 1000 * kSpots[2].x + kSpots[2].y;
    eraseFrom(nodes, isFreeCamp);
    return fillSpot(world, lord, {place / 1000, place % 1000, kVarnsCamp});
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

void tellOfWild(World& world, Lord& lord) {
    if (!world.isPlayed(lord)) return;
    getWildMapInfo map;
    describe(lord, map);
    world.tell(lord, map);
}

/// The operands: the lord, and his city.
int tellWildMap(const Ask& ask, getWildMapInfo& reply) {
    findWild(ask.world, ask.lord());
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
    // What a newcomer has freed stays free, and those who are left go on camping there.
    const bool isNew = isNewcomer(lord);
    for (auto& node : *nodes) {
        if (isNew && isFreeCamp(node)) node.set_millisborn(start);
    }
    eraseFrom(nodes, [=](const auto& one) {
        return one.isoccupied() ? one.millisborn() + VarMgr::sm_iMaxMillisOfOccupiedWild <= now
                                : one.millisborn() < start;
    });
    if (isDealt) return false;
    for (const Spot& spot : kSpots) {
        if (!isNew || !isCamp(spot.kind)) fillSpot(world, lord, spot);
    }
    return true;
}

void thinOut(World& world, Lord& lord, int nodeId, const battleEnd& report) {
    constexpr int kAll = 1000;
    loginToCp::WildInfo& camp =
        *findIn(lord.getLogin().mutable_wildinfo(), [nodeId](const auto& one) { return one.nodeid() == nodeId; });
    // The captain brings others each time.
    if (!isFreeCamp(camp) || getMission(lord) == kWinThirdBattle) return;
    int left = 0;
    for (const auto& role : report.roleinfo()) {
        if (role.roleid() == lord.getId()) continue;
        for (const auto& troop : role.troopinfo())
            for (const auto& team : troop.teaminfo()) left += team.count() - team.countex();
    }
    const auto areMore = [&] {
        int guards = 0;
        for (const WildGuard& guard : getWildGuards(*WildNode::create(camp.basewildid()))) guards += guard.count;
        return guards > left;
    };
    for (int fallen = camp.basewildid() / 1'000'000 + 1; fallen < kAll && areMore(); ++fallen)
        camp.set_basewildid(1'000'000 * fallen + camp.basewildid() % 1'000'000);
    tellOfWild(world, lord);
}

void bringCaptain(World& world, Lord& lord) {
    findWild(world, lord);
    std::set<int> others;
    for (const auto& node : lord.getLogin().wildinfo())
        if (isFreeCamp(node)) others.insert(node.id());
    for (int i = 0; i < getRaid(lord).camps; ++i) bringBand(world, lord);
    eraseFrom(lord.getLogin().mutable_wildinfo(), [&others](const auto& one) { return others.contains(one.id()); });
    tellOfWild(world, lord);
}

void bringRobbers(World& world, Lord& lord) {
    if (!isSentAgainstRobbers(lord) && !isLeftWithoutFoes(lord)) return;
    bool hasCome = findWild(world, lord);
    if (getMission(lord) == kWinWithRiders) {
        hasCome = pitchVarnsCamp(world, lord) || hasCome;
    } else {
        const int needed = countNeededCamps(world, lord);
        while (countCamps(lord) < needed && bringBand(world, lord)) hasCome = true;
    }
    if (hasCome) tellOfWild(world, lord);
}

void addWild(World& world) {
    world.on(tellWildMap);
    world.on(leaveWild);
    world.often([](World& world, Lord& player) {
        if (countCamps(player) < countNeededCamps(world, player)) bringRobbers(world, player);
    });
}
