#include <algorithm>
#include <ranges>

#include "localdb/VarMgr.h"
#include "model/guide/MissionIds.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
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

/// Lord Varn's camp was the last one, and he is still new: others come after a while, so that he has somebody to fight.
bool isLeftWithoutFoes(const Lord& lord) {
    return getMission(lord) > kWinWithRiders && getMission(lord) < kSeeFamousTown;
}

/// What a mission that sends a newcomer against robbers wants.
struct Raid {
    int mission;
    /// So many camps to choose from.
    int camps;
    /// The part of his full troop that each new one costs, in turn.
    std::vector<double> losses;
    /// What he has for the fight.
    std::vector<int> props = {};
    int mostLevel = kMostLevel;
    /// They are as strong as he is: he can lose.
    bool isOpen = false;
};

const Raid& getRaid(const Lord& lord) {
    constexpr int kHorn = 15017;
    static const Raid kRaids[] = {{kWinFirstBattle, 2, {0.15, 0.23}, {}, 12},
                                  {kWinNextBattle, 2, {0.4}, {}, 40, true},
                                  {kWinThirdBattle, 2, {0.2}, {kHorn}},
                                  {kWinWithRiders, 1, {0.4}, {}, 40, true}};
    static const Raid kLater{0, 0, {0.2, 0.1, 0.25}};
    const Raid* raid = std::ranges::find(kRaids, getMission(lord), &Raid::mission);
    return raid != std::end(kRaids) ? *raid : kLater;
}

bool isFreeCamp(const loginToCp::WildInfo& node) {
    return isCamp(node.basewildid() / 1000) && !node.isoccupied();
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

/// Robbers who camp on a newcomer's land.
class Band {
public:
    Band(World& world, Lord& lord, loginToCp::WildInfo& camp)
        : m_oWorld(world), m_oLord(lord), m_oCamp(camp), m_oTroop(getFullTroop(lord)), m_oRaid(getRaid(lord)) {}

    /// They have just come, as many as are right for his full troop.
    void settle() {
        const auto before = static_cast<size_t>(countCamps(m_oLord) - 1);
        const int kind = m_oCamp.basewildid() / 1000;
        if (m_oRaid.isOpen && match(kind, m_oRaid.mostLevel)) return;
        fit(kind, m_oRaid.mostLevel, m_oRaid.losses[before % m_oRaid.losses.size()]);
    }
    /// Others join them, as many as he can just beat.
    void grow() { match(m_oCamp.basewildid() / 1000, m_oRaid.mostLevel); }
    /// They never become more: what he has gained since is his. Where he has lost too many men to beat them, some
    /// leave, and yet it never gets easier than it was.
    void stay() {
        constexpr double kTooDear = 0.6;
        // The captain comes on top, and some of the player's men hold his gate.
        constexpr double kWithCaptain = 0.2;
        // Whoever guards the chest is beaten by those who have grown, or not at all.
        if (m_oRaid.mission == kWinNextBattle && isChestCamp(m_oCamp.basewildid() / 1000)) return;
        const int kind = m_oCamp.basewildid() / 1000;
        const int level = m_oCamp.basewildid() % 1000;
        if (m_oRaid.isOpen && (foresee({}) < 1 || match(kind, level))) return;
        fit(kind, level, m_oRaid.mission == kWinThirdBattle ? kWithCaptain : kTooDear);
    }

private:
    double foresee(const std::vector<int>& props) {
        return foreseeLosses(m_oWorld, m_oLord, m_oTroop, findGoal(m_oWorld, m_oLord, m_oCamp.nodeid()), props);
    }
    /// The captain sleeps in one camp alone, however weak his guest is.
    bool isHisPlace() const {
        if (m_oRaid.mission != kWinThirdBattle) return true;
        const auto& nodes = m_oLord.getLogin().wildinfo();
        return sleepsCaptain(m_oCamp.basewildid() % 1000) == (&*std::ranges::find_if(nodes, isFreeCamp) == &m_oCamp);
    }
    void fit(int kind, int mostLevel, double mostLosses) {
        const auto isRight = [&] { return isHisPlace() && foresee(m_oRaid.props) <= mostLosses; };
        if (!setLevel(m_oCamp, kind, mostLevel, isRight))
            setLevel(m_oCamp, kind, kLeastLevel + 1, [this] { return isHisPlace(); });
    }
    /// They are as strong as he is: with a banner he wins, and so he does with more men. False where no level is right.
    bool match(int kind, int mostLevel) {
        // Of the common ones, some are too weak and the next ones too strong.
        constexpr int kGrade = 4;
        const int strong = getWildGradeById(kind) == WildGrade::Common ? kind + kGrade : kind;
        const int before = m_oCamp.basewildid();
        for (int level = kLeastLevel; level <= mostLevel; ++level) {
            m_oCamp.set_basewildid(1000 * strong + level);
            if (isOpen(m_oWorld, m_oLord, m_oTroop, findGoal(m_oWorld, m_oLord, m_oCamp.nodeid()))) return true;
        }
        m_oCamp.set_basewildid(before);
        return false;
    }

    World& m_oWorld;
    Lord& m_oLord;
    loginToCp::WildInfo& m_oCamp;
    const TroopInfo m_oTroop;
    const Raid& m_oRaid;
};

/// Whoever is left of the first bands calls others.
void callOthers(World& world, Lord& lord) {
    for (auto& node : *lord.getLogin().mutable_wildinfo())
        if (isFreeCamp(node)) Band(world, lord, node).grow();
}

/// Whether any band has changed.
bool refreshBands(World& world, Lord& lord) {
    const bool isSent = isSentAgainstRobbers(lord);
    if ((!isSent && !isLeftWithoutFoes(lord)) || lord.getLogin().troopinfo().empty()) return false;
    bool hasChanged = false;
    for (auto& node : *lord.getLogin().mutable_wildinfo()) {
        if (!isFreeCamp(node)) continue;
        const int before = node.basewildid();
        Band(world, lord, node).stay();
        hasChanged = hasChanged || node.basewildid() != before;
    }
    return hasChanged;
}

int64_t getPeriod() {
    return int64_t{std::max(VarMgr::sm_iMaxHoursOfOneOffWild, 1)} * 3'600'000;
}

/// Whoever has grown finds one camp that is as strong as his largest troop, and has more to win.
void pitchStronghold(World& world, Lord& lord, loginToCp::WildInfo& camp) {
    constexpr int kKind = 28;
    constexpr int kMost = 120;
    const TroopInfo troop = getLargestTroop(lord);
    const int usual = camp.basewildid();
    const auto isWorthy = [&] { return isOpen(world, lord, troop, findGoal(world, lord, camp.nodeid())); };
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
            return isCamp(node.basewildid() / 1000) && (node.basewildid() / 1000 - kind) % kKinds == 0;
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
    const auto isHis = [](const auto& one) { return one.basewildid() / 1000 == kVarnsCamp; };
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

/// The operands: the lord, and his city.
int tellWildMap(const Ask& ask, getWildMapInfo& reply) {
    findWild(ask.world, ask.lord());
    refreshBands(ask.world, ask.lord());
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
    const auto areLeft = [&] {
        int guards = 0;
        for (const WildGuard& guard : getWildGuards(camp.basewildid() / 1000, camp.basewildid() % 1000))
            guards += guard.count;
        return guards <= left;
    };
    const int kind = camp.basewildid() / 1000;
    if (!setLevel(camp, kind, camp.basewildid() % 1000, areLeft)) camp.set_basewildid(1000 * kind + kLeastLevel);
    getWildMapInfo map;
    describe(lord, map);
    if (world.isPlayed(lord)) world.tell(lord, map);
}

void bringRobbers(World& world, Lord& lord) {
    if (!isSentAgainstRobbers(lord) && !isLeftWithoutFoes(lord)) return;
    bool hasCome = findWild(world, lord);
    if (getMission(lord) == kWinWithRiders) {
        hasCome = pitchVarnsCamp(world, lord) || hasCome;
    } else {
        const int needed = countNeededCamps(world, lord);
        if (getMission(lord) == kWinNextBattle && countCamps(lord) < needed) callOthers(world, lord);
        while (countCamps(lord) < needed && bringBand(world, lord)) hasCome = true;
    }
    if (!refreshBands(world, lord) && !hasCome) return;
    getWildMapInfo map;
    describe(lord, map);
    if (world.isPlayed(lord)) world.tell(lord, map);
}

void addWild(World& world) {
    world.on(tellWildMap);
    world.on(leaveWild);
    world.often([](World& world, Lord& player) {
        if (countCamps(player) < countNeededCamps(world, player)) bringRobbers(world, player);
    });
}
