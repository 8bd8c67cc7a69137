#include <algorithm>
#include <iterator>
#include <ranges>
#include <set>

#include "base/ToInt.h"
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

/// Where something can lie around a city, and what: no two places have one name.
struct Spot {
    int x;
    int y;
    int kind;
};
constexpr Spot kSpots[] = {{11, 5, 11}, {19, 5, 12}, {11, 8, 21}, {19, 13, 23}, {12, 13, 22}, {19, 8, 24}};
/// On the hill behind the castle.
constexpr Spot kVarnsSpot{15, 4, kVarnsOwnCamp};
/// It lies so near to the trial tower that a grown lord's land is better without it, as long as he isn't sent there.
constexpr int kTomb = 22;
/// What a land's kind and level are counted up by for each thousandth of its guards that is gone.
constexpr int kFallen = 1'000'000;

int getNode(const Spot& spot) {
    return kFirstNode + 1000 * spot.x + spot.y;
}

constexpr int kLeastCamp = 21;
bool isCamp(int kind) {
    return kind >= kLeastCamp;
}

/// So many of a newcomer's soldiers would do against Lord Varn's camp while his captain is there, and so many when he
/// has left. Whoever has grown needs so many times his largest troop: a little training, and he dares it.
constexpr int kMany = 170;
constexpr int kStormers = 110;
constexpr double kGrownFor = 1.2;

/// Robbers are enough for three bands, but no match for those who are sent against them.
constexpr int kLeastLevel = 5;

/// From the next level on they carry shields.
constexpr int kMostLevel = 20;

bool isRider(const TeamInfo& team) {
    constexpr int kCavalry = 3;
    return SoldierKind{team.soldiertype()}.soldierClass() == kCavalry;
}

/// Of those that a hero leads.
int countLed(const TroopInfo& troop) {
    int soldiers = 0;
    for (const TeamInfo& team : troop.teaminfo()) soldiers += troop.heroid() != 0 ? team.quantity() : 0;
    return soldiers;
}

/// The same without riders.
int countLedOnFoot(const TroopInfo& troop) {
    int soldiers = 0;
    for (const TeamInfo& team : troop.teaminfo())
        soldiers += troop.heroid() != 0 && !isRider(team) ? team.quantity() : 0;
    return soldiers;
}

TroopInfo getLargestTroop(const Lord& lord, int (*count)(const TroopInfo&) = countLed) {
    const auto& troops = lord.getLogin().troopinfo();
    return troops.empty() ? TroopInfo() : *std::ranges::max_element(troops, {}, count);
}

/// Robbers come to a newcomer when the main line says so.
bool isNewcomer(const Lord& lord) {
    return getMission(lord) != 0 && getMission(lord) < kSeeFamousTown;
}

/// As many as that, mixed as his largest troop is. To a newcomer's the soldiers at home belong, too; he has an easier
/// fight when he has riders.
TroopInfo getGuests(Lord& lord, int count) {
    const bool isNew = isNewcomer(lord);
    TroopInfo guests = getLargestTroop(lord, isNew ? countLedOnFoot : countLed);
    if (isNew) {
        // They fight as one team with those of their kind.
        for (const TeamInfo& team : lord.getGarrison().teaminfo())
            addSoldiers(guests, team.soldiertype(), team.quantity(), team.id());
        eraseFrom(guests.mutable_teaminfo(), isRider);
        // Whoever has only riders left trains others first.
        if (countMen(guests) == 0) addSoldiers(guests, getSpearmen(lord.getRole().racetype()), count, 1);
    }
    const int all = countMen(guests);
    for (TeamInfo& team : *guests.mutable_teaminfo())
        team.set_quantity(toInt(int64_t{team.quantity()} * count / std::max(all, 1)));
    return guests;
}

int countGuards(const loginToCp::WildInfo& land) {
    int guards = 0;
    for (const WildGuard& guard : getWildGuards(*WildNode::create(land.basewildid()))) guards += guard.count;
    return guards;
}

/// Takes away guards until the land is as it should be.
template <class Test>
void takeGuards(loginToCp::WildInfo& land, const Test& isRight) {
    constexpr int kAll = 1000;
    for (int fallen = land.basewildid() / kFallen + 1; fallen < kAll && !isRight(); ++fallen)
        land.set_basewildid(kFallen * fallen + land.basewildid() % kFallen);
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

/// What a mission that sends a newcomer against robbers wants.
struct Raid {
    int mission;
    /// So many camps to choose from.
    int camps;
    /// So many soldiers has who has done what he was told. Whoever has trained more has an easier fight, and whoever
    /// has lost them trains others first.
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
    static const Raid kRaids[] = {{kWinFirstBattle, 2, 30, {0.15, 0.23}, {}, 10},
                                  {kWinNextBattle, 2, 70, {0.5}, {}, 40, true},
                                  {kWinThirdBattle, 2, 100, {0.27}, {kBattleBanner}, 40}};
    static const Raid kLater{0, 0, 110, {0.2, 0.1, 0.25}};
    const Raid* raid = std::ranges::find(kRaids, getMission(lord), &Raid::mission);
    return raid != std::end(kRaids) ? *raid : kLater;
}

/// Whoever has hired another hero before he was told to has shared his men among both, and fights with one of them.
/// From the third fight on robbers keep up with whoever has more men than usual.
int countFighters(Lord& lord, int usual) {
    constexpr int kFewest = 20;
    const bool isEarly = getMission(lord) < kSecondHero && lord.state.getheroesinfo().heroinfo_size() > 1;
    const int fighters = std::max(countLedOnFoot(getLargestTroop(lord, countLedOnFoot)), countMen(lord.getGarrison()));
    const int least = isEarly ? kFewest : usual;
    return getMission(lord) < kWinThirdBattle ? std::clamp(fighters, least, usual) : std::max(fighters, least);
}

/// Of robbers who are still there.
bool isFreeCamp(const loginToCp::WildInfo& node) {
    return isCamp(getKind(node)) && getKind(node) != kVarnsOwnCamp && !node.isoccupied();
}

int countCamps(const Lord& lord) {
    return static_cast<int>(std::ranges::count_if(lord.getLogin().wildinfo(), isFreeCamp));
}

/// How many must be there now: whoever is sent against robbers finds them.
int countNeededCamps(const Lord& lord) {
    static const auto kPlaces = static_cast<int>(std::ranges::count_if(kSpots, isCamp, &Spot::kind));
    const int foes = getMission(lord) != kWinWithRiders ? countFoesToBeat(lord) : 0;
    return foes > 0 ? std::clamp(foes, getRaid(lord).camps, kPlaces) : 0;
}

/// Robbers on a newcomer's land. Once they have settled only his fights make them fewer.
class Band {
public:
    /// So many others camp there already.
    Band(World& world, Lord& lord, loginToCp::WildInfo& camp, int before)
        : m_oWorld(world), m_oLord(lord), m_oCamp(camp), m_iBefore(before) {}

    void settle() {
        const Raid& raid = getRaid(m_oLord);
        const TroopInfo guests = getGuests(m_oLord, countFighters(m_oLord, raid.soldiers));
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
    /// The captain sleeps in one of two camps, however weak his guest is.
    bool isHisPlace() const {
        return getMission(m_oLord) != kWinThirdBattle ||
               sleepsCaptain(m_oCamp.basewildid() % 1000) == (m_iBefore % 2 == 0);
    }

    World& m_oWorld;
    Lord& m_oLord;
    loginToCp::WildInfo& m_oCamp;
    const int m_iBefore;
};

int64_t getPeriod() {
    return int64_t{std::max(VarMgr::sm_iMaxHoursOfOneOffWild, 1)} * 3'600'000;
}
int64_t getStartOfPeriod(int64_t now) {
    return now - now % getPeriod();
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

/// When he has last driven robbers off from there today; 0 for not yet.
int64_t getFreed(const World& world, const Lord& lord, const Spot& spot) {
    const int64_t freed = lord.getVictory(getNode(spot));
    return freed >= getStartOfPeriod(world.now()) ? freed : 0;
}

/// Null where something lies there already.
loginToCp::WildInfo* settleAt(World& world, Lord& lord, const Spot& spot) {
    auto* nodes = lord.getLogin().mutable_wildinfo();
    const int nodeId = getNode(spot);
    if (findIn(nodes, [nodeId](const auto& one) { return one.nodeid() == nodeId; }) != nullptr) return nullptr;
    auto& node = *nodes->Add();
    node.set_id(static_cast<int>(world.makeId()));
    node.set_nodeid(nodeId);
    // No two camps have the same guards.
    constexpr int kApart = 2;
    const int own = kApart * (spot.kind % 5) + world.random(kApart);
    const int level = std::max(lord.getRole().level() / 4 + own, kLeastLevel);
    node.set_basewildid(1000 * spot.kind + level);
    node.set_millisborn(getStartOfPeriod(world.now()));
    node.set_lifeperiod(getPeriod());
    node.set_isoccupied(false);
    return &node;
}

/// Farms and mines are worth a fight: they yield much, and few people guard them.
void enrich(const Lord& lord, loginToCp::WildInfo& land) {
    constexpr int kLeastYield = 30;
    constexpr int kFewest = 4;
    const int level = lord.getRole().level();
    land.set_basewildid(1000 * getKind(land) + kLeastYield + level / 2);
    takeGuards(land, [&] { return countGuards(land) <= std::max(level, kFewest); });
}

/// False where something lies there already.
bool fillSpot(World& world, Lord& lord, const Spot& spot) {
    loginToCp::WildInfo* node = settleAt(world, lord, spot);
    if (node == nullptr) return false;
    if (!isCamp(spot.kind)) enrich(lord, *node);
    if (!isCamp(spot.kind) || lord.getLogin().troopinfo().empty()) return true;
    if (isNewcomer(lord))
        Band(world, lord, *node, countCamps(lord) - 1).settle();
    else if (spot.kind == std::rbegin(kSpots)->kind)
        pitchStronghold(world, lord, *node);
    return true;
}

/// One more band. They settle where nobody has been beaten today, or where that was longest ago. False where they are
/// everywhere.
bool bringBand(World& world, Lord& lord) {
    std::vector<Spot> places;
    std::ranges::copy_if(kSpots, std::back_inserter(places), isCamp, &Spot::kind);
    // The first ones have others as neighbours.
    if (getMission(lord) != kWinFirstBattle) std::ranges::reverse(places);
    std::ranges::stable_sort(places, {}, [&](const Spot& spot) { return getFreed(world, lord, spot); });
    return std::ranges::any_of(places, [&](const Spot& spot) { return fillSpot(world, lord, spot); });
}

/// Whoever has fought once sees Lord Varn's own camp, and comes back when he can storm it.
bool lacksVarnsCamp(const World& world, const Lord& lord) {
    const int mission = getMission(lord);
    const bool isSent = mission == kWinWithRiders && isSentAgainstRobbers(lord);
    const bool isSeen = mission >= kWinNextBattle && mission < kWinWithRiders && getFreed(world, lord, kVarnsSpot) == 0;
    return (isSent || isSeen) && std::ranges::none_of(lord.getLogin().wildinfo(),
                                                      [](const auto& one) { return getKind(one) == kVarnsOwnCamp; });
}

bool isStormable(World& world, Lord& lord, const loginToCp::WildInfo& camp, int soldiers) {
    constexpr double kHalf = 0.5;
    return foreseeLosses(world, lord, getGuests(lord, soldiers), findGoal(world, lord, camp.nodeid())) <= kHalf;
}

/// So many soldiers could just storm it.
void pitchVarnsCamp(World& world, Lord& lord, int soldiers) {
    constexpr int kMost = 100;
    loginToCp::WildInfo* camp = settleAt(world, lord, kVarnsSpot);
    if (camp != nullptr &&
        !setLevel(*camp, kVarnsOwnCamp, kMost, [&] { return isStormable(world, lord, *camp, soldiers); }))
        camp->set_basewildid(1000 * kVarnsOwnCamp + kLeastLevel);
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
    const int64_t start = getStartOfPeriod(now);
    const bool isDealt = findIn(nodes, [start](const auto& one) {
                             return one.lifeperiod() > 0 && one.millisborn() == start;
                         }) != nullptr;
    // Whoever isn't beaten goes on camping there.
    for (auto& node : *nodes) {
        if (isCamp(getKind(node)) && !node.isoccupied()) node.set_millisborn(start);
    }
    eraseFrom(nodes, [=](const auto& one) {
        return one.isoccupied() ? one.millisborn() + VarMgr::sm_iMaxMillisOfOccupiedWild <= now
                                : one.millisborn() < start;
    });
    if (isDealt) return false;
    const bool isNew = isNewcomer(lord);
    for (const Spot& spot : kSpots) {
        const bool isHaunted = !isNew && spot.kind != kTomb && getFreed(world, lord, spot) == 0;
        if (!isCamp(spot.kind) || isHaunted) fillSpot(world, lord, spot);
    }
    if (isNew || getFreed(world, lord, kVarnsSpot) != 0) return true;
    // He keeps up with the player.
    eraseFrom(nodes, [](const auto& one) { return getKind(one) == kVarnsOwnCamp; });
    if (holdsVarnHisTower(world)) pitchVarnsCamp(world, lord, toInt(kGrownFor * countLed(getLargestTroop(lord))));
    return true;
}

void thinOut(World& world, Lord& lord, int nodeId, const battleEnd& report) {
    loginToCp::WildInfo& camp =
        *findIn(lord.getLogin().mutable_wildinfo(), [nodeId](const auto& one) { return one.nodeid() == nodeId; });
    // The captain brings others each time.
    if (!isCamp(getKind(camp)) || (isFreeCamp(camp) && getMission(lord) == kWinThirdBattle)) return;
    int left = 0;
    for (const auto& role : report.roleinfo()) {
        if (role.roleid() == lord.getId()) continue;
        for (const auto& troop : role.troopinfo())
            for (const auto& team : troop.teaminfo()) left += team.count() - team.countex();
    }
    takeGuards(camp, [&] { return countGuards(camp) <= left; });
    tellOfWild(world, lord);
}

void strikeVarnsCamp(World& world, Lord& lord) {
    eraseFrom(lord.getLogin().mutable_wildinfo(), [](const auto& one) { return getKind(one) == kVarnsOwnCamp; });
    tellOfWild(world, lord);
}

void bringCaptain(World& world, Lord& lord) {
    bringRobbers(world, lord);
    int before = 0;
    for (auto& node : *lord.getLogin().mutable_wildinfo())
        if (isFreeCamp(node)) Band(world, lord, node, before++).settle();
    tellOfWild(world, lord);
}

void weakenVarnsCamp(World& world, Lord& lord) {
    const auto isHis = [](const auto& one) { return getKind(one) == kVarnsOwnCamp; };
    auto* camp = findIn(lord.getLogin().mutable_wildinfo(), isHis);
    if (camp == nullptr) return;
    takeGuards(*camp, [&] { return isStormable(world, lord, *camp, kStormers); });
    tellOfWild(world, lord);
}

void bringRobbers(World& world, Lord& lord) {
    const bool isVarnMissing = lacksVarnsCamp(world, lord);
    if (!isSentAgainstRobbers(lord) && !isVarnMissing) return;
    bool hasCome = findWild(world, lord) || isVarnMissing;
    if (isVarnMissing) pitchVarnsCamp(world, lord, kMany);
    if (isVarnMissing && getMission(lord) == kWinWithRiders) weakenVarnsCamp(world, lord);
    const int needed = countNeededCamps(lord);
    while (countCamps(lord) < needed && bringBand(world, lord)) hasCome = true;
    if (hasCome) tellOfWild(world, lord);
}

void addWild(World& world) {
    world.on(tellWildMap);
    world.on(leaveWild);
    world.often([](World& world, Lord& player) {
        if (countCamps(player) < countNeededCamps(player) || lacksVarnsCamp(world, player)) bringRobbers(world, player);
    });
}
