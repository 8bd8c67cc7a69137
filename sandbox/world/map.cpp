/*
 * Fills the land with lords whom nobody plays, and serves the player's views of the map and the
 * moves of his city. populate settles the named lords once and joins some of them in two leagues;
 * armSettlers renews their guards and fits those nearest to each player to a beginner, and
 * findHomeForNewcomer puts a new lord among them with a peasant beside him. showMap notes which
 * land the lord watches, and as long as leaveMap hasn't cleared that, tellOfTroops keeps sending
 * him marches, patrols and battles there. Patrols aren't stored but computed from the clock each
 * time.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "model/ModelTypes.h"
#include "model/world/Wonders.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/March.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/Revenge.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// How far a lord sees in each direction.
constexpr int kWidth = 19;
// Both are counted from the middle, so a view has at most 2 * 19 + 1 = 39 nodes across and 2 * 21
// + 1 = 43 down. kWidth also limits how far listVillages searches.
constexpr int kHeight = 21;

/// A village without a lord's city.
bool isVacant(World& world, int node) {
    // A place without node information counts as taken, so a search may run over the edge of the
    // map.
    const StaticNode* info = NodeMgr::sharedInstance().getNodeInfo(node);
    return info != nullptr && info->nodeType == NodeType::Village &&
           world.findLord([node](const Lord& lord) { return lord.getCity().nodeid() == node; }) == nullptr;
}

bool isKnown(World& world, const std::string& name) {
    return world.findLord([&name](const Lord& lord) { return lord.getRole().name() == name; }) != nullptr;
}

// Lords who only live here, around the player.

constexpr const char* kSettlers[] = {"Aldous",  "Berga",   "Cedric", "Dorlinde", "Edwin",  "Fenna",
                                     "Garmund", "Halrada", "Ingram", "Jorunn",   "Kermar", "Lothar",
                                     "Mathild", "Norgard", "Oswin",  "Perrin",   "Rowena", "Seldric",
                                     "Thora",   "Ulric",   "Valda",  "Wilhelm"};
constexpr NodePlace kTheirLand{2, 121, 134};

/// The last of them have joined forces: some with the strongest, some by the river.
constexpr int kFirstOath = 6;
// Both are indices into kSettlers, so the order of the names decides who joins: 0 to 5 are left
// out by joinForces, 6 to 13 go to the Iron Oath, and 14 to 21 to the River Wardens.
constexpr int kFirstWarden = 14;
constexpr int64_t kIronOath = 9002;
constexpr int64_t kRiverWardens = 9003;

/// Free villages around a place, the nearest first.
std::vector<int> listVillages(World& world, const NodePlace& middle) {
    std::vector<int> villages;
    for (int reach = 1; reach <= kWidth; ++reach) {
        for (int x = -reach; x <= reach; ++x) {
            for (int y = -reach; y <= reach; ++y) {
                // Only the rim of each square counts, as its inside was searched in the rounds
                // before. So no village comes twice, and nearness is the greater of the two
                // distances, not the straight way. The middle itself is never listed.
                if (std::max(std::abs(x), std::abs(y)) != reach) continue;
                const int node = combine(middle.land, middle.x + x, middle.y + y);
                if (isVacant(world, node)) villages.push_back(node);
            }
        }
    }
    return villages;
}

// How far these stand behind spearmen in the table of soldiers.
constexpr int kArchers = 10;
constexpr int kRiders = 20;
constexpr int kMages = 30;

/// All are of one kind and fight as one: whoever is beaten has few left.
void guard(World& world, Lord& lord, int count, int kind) {
    // The old team goes first, so the count is what he has afterwards, not what he gets in
    // addition. Kinds are subtracted from the spearmen's id: for house 1 that is 121'150, and its
    // riders are 121'130.
    lord.getGarrison().clear_teaminfo();
    addSoldiers(lord.getGarrison(), getSpearmen(lord.getRole().racetype()) - kind, count, world.makeId());
}

float getWay(int from, int to) {
    const NodePlace start = resolve(from);
    const NodePlace end = resolve(to);
    return std::hypot(static_cast<float>(start.x - end.x), static_cast<float>(start.y - end.y));
}
float getWay(const Lord& from, const Lord& to) {
    return getWay(from.getCity().nodeid(), to.getCity().nodeid());
}

/// The higher his hall, the more there is to win, and the more it takes.
struct Household {
    int hall;
    int guards;
    /// Not everybody is as good against them.
    int kind;
};
/// Around somebody who has only just begun, the nearest first: one whom he can beat at once, one for whom he needs the
/// right soldiers, and one for whom he has to grow. From hall to hall another order beats them.
constexpr Household kBesideNewcomer[] = {{2, 12, kRiders}, {4, 22, kRiders}, {9, 200, kArchers}, {3, 11, kArchers},
                                         {5, 35, kMages},  {6, 60, kRiders}, {7, 100, kArchers}, {8, 160, kRiders}};

/// Of everybody else.
Household getHousehold(int hall) {
    // Hall 10 has 300 riders, hall 3 has 27 archers. canBeArmed compares with this number to see
    // whether a household is complete.
    return {hall, 3 * hall * hall, hall % 2 == 0 ? kRiders : kArchers};
}

/// Whether nobody has fought his guards, or others come in the place of those who fell. That takes an hour.
bool canBeArmed(const World& world, Lord& settler) {
    const int guards = countMen(settler.getGarrison());
    // This is the number by rule, not the one from kBesideNewcomer. Hall 4 has 48 by rule but 22
    // beside a newcomer, so those 22 go on to the test below and stay as they are until somebody
    // beats them.
    if (guards == getHousehold(settler.getLevel(iTYPE_TOWN_HALL)).guards) return true;
    int64_t beaten = 0;
    // The latest victory counts, whoever has won it.
    for (const auto& lord : world.getLords()) beaten = std::max(beaten, lord->getVictory(settler.getCity().nodeid()));
    // Guards who have only lost some men, with no victory noted, aren't replaced. Without guards
    // and without a noted victory, beaten is 0 and the hour is long over.
    return (guards == 0 || beaten > 0) && beaten + kHour <= world.now();
}

/// Those who have come since haven't been beaten.
void forgetVictories(const World& world, int city) {
    // If an old victory stayed, the next fight that merely thinned the new guards would let
    // canBeArmed replace them without the hour's wait.
    for (const auto& lord : world.getLords()) {
        if (lord->getVictory(city) > 0) lord->noteVictory(city, 0);
    }
}

// Sets level, stores, buildings and guards together from the hall, whatever they were before. The
// lord's house must be known by now, since guard chooses the soldiers by it.
void live(World& world, Lord& settler, const Household& house) {
    // Of a settler, for each level and each level again.
    constexpr int kStoredGrain = 60;
    constexpr int kStoredIron = 40;
    // Hall 10 makes level 28, and with it 60 * 28 * 28 = 47'040 grain and 31'360 iron.
    const int level = 2 * house.hall + 8;
    settler.getRole().set_level(level);
    settler.getCity().set_totalgrain(kStoredGrain * level * level);
    settler.getCity().set_totaliron(kStoredIron * level * level);
    for (auto& building : *settler.getLogin().mutable_buildinginfo()) building.set_level(house.hall);
    guard(world, settler, house.guards, house.kind);
}

// The list comes by value because it is cut and sorted for this one newcomer, while the caller
// goes on to use it for the next.
void surround(World& world, const Lord& newcomer, std::vector<Lord*> settlers) {
    const auto isFar = [&](const Lord* one) {
        return getLevelNear(newcomer, one->getCity().nodeid()) == std::numeric_limits<int>::max();
    };
    // getLevelNear gives the greatest int for a settler who is out of question here; he must go
    // before the ranks are dealt out.
    std::erase_if(settlers, isFar);
    std::ranges::stable_sort(settlers, {}, [&](const Lord* one) { return getWay(newcomer, *one); });
    // The rank by distance chooses the row. A settler who can't be armed yet still uses up his
    // rank, so the others keep their rows from one call to the next.
    for (size_t i = 0; i < std::min(settlers.size(), std::size(kBesideNewcomer)); ++i) {
        if (canBeArmed(world, *settlers[i])) live(world, *settlers[i], kBesideNewcomer[i]);
    }
}

/// Rebels and beasts lead their own bands.
bool servesLords(const BaseHeroEx& hero) {
    const BaseHero* kind = hero.getBaseHero();
    return kind != nullptr && kind->getHeroSoulId() != 0;
}

// Replaces all his heroes by a single one, at the level he has at this moment. The same index
// leads to the same hero as long as the table doesn't change.
void giveHero(World& world, Lord& settler, int index) {
    const auto& heroes = rowsOf<BaseHeroEx>().getRows();
    // Steps of 37 spread neighbours over the table: in one of 100 rows, index 3 starts at 111 %
    // 100 = 11. From there the search goes on, round the end, to the first hero who serves lords,
    // so the table must have one.
    size_t chosen = 37 * static_cast<size_t>(index) % heroes.size();
    while (!servesLords(*heroes[chosen])) chosen = (chosen + 1) % heroes.size();
    auto* led = settler.state.mutable_getheroesinfo()->mutable_heroinfo();
    led->Clear();
    addHero(world, settler, *heroes[chosen], 1);
    for (auto& hero : *led) hero.set_level(settler.getRole().level());
}

// The order matters: live needs the house to choose soldiers, and the strength and the hero need
// the level that live sets.
void settle(World& world, Lord& lord, int index, int node) {
    loginToCp::RoleInfo& role = lord.getRole();
    loginToCp::CityInfo& city = lord.getCity();
    role.set_name(kSettlers[index]);
    role.set_racetype(index % 3);
    // The remainder is taken before 3 is added, so halls lie between 3 and 30: index 6 gives 3 +
    // 30 % 28 = 5. As 5 and 28 share no factor, no two of the 22 settlers get the same hall.
    live(world, lord, getHousehold(3 + 5 * index % 28));
    role.set_currstrength(10 * role.level());
    city.set_name(kSettlers[index] + std::string(index % 2 == 0 ? "'s Hill" : "'s Ford"));
    moveHome(lord, node, 0);
    city.set_newprotecttime(0);
    giveHero(world, lord, index);
}

// Whoever is new has somebody beside him with whom he can begin.

constexpr const char* kCroft = "Hob's Croft";
constexpr const char* kPeasants[] = {"Hob", "Young Hob", "Old Hob", "Red Hob", "Long Hob", "Merry Hob", "Grey Hob"};

Lord& settlePeasant(World& world, int house, int node) {
    // The first name that nobody bears. When all seven are in use, his id makes the name, as in
    // "Hob 57".
    const auto* name = std::ranges::find_if_not(kPeasants, [&](const char* one) { return isKnown(world, one); });
    Lord& lord = world.addLord();
    lord.getRole().set_name(name != std::end(kPeasants) ? *name : "Hob " + std::to_string(lord.getId()));
    lord.getRole().set_racetype(house);
    // isPeasant and tellOfTroops know a peasant by this name of his city, so it must stay the same
    // for all of them.
    lord.getCity().set_name(kCroft);
    lord.getCity().set_newprotecttime(0);
    moveHome(lord, node, 0);
    gatherPeople(world, lord);
    return lord;
}

// Their people go to and fro between each city and the one that is nearest to it.

constexpr int64_t kNewsMillis = 5000;
constexpr int kPatrolSpeed = 60;

// At speed 1 this is the time for the whole way at its slowest, from which addRevenge works out a
// speed. The way is measured by x and y alone, so both nodes should lie in the same land.
int64_t getRideMillis(int from, int to, int speed) {
    return static_cast<int64_t>(getWay(from, to) * VarMgr::sm_fMarchingRatio * 1000 / static_cast<float>(speed));
}

struct Ride {
    int from;
    int to;
    int speed;
    int64_t start;
};
getMarchInfo::MarchInfo& addRide(const Ride& ride, int64_t lordId, const std::string& lord, getMarchInfo& rides) {
    auto& march = *rides.add_marchinfo();
    // The lord's id is also the troop's, which is why tellOfTroops gives nobody a patrol while his
    // riders are out for revenge.
    march.set_troopid(lordId);
    march.set_starttime(ride.start);
    march.add_pathnodeid(ride.from);
    march.add_pathnodeid(ride.to);
    march.set_troopname("Patrol");
    march.set_rolename(lord);
    march.set_actiontype(1);
    march.set_actionspeed(ride.speed);
    march.set_trooproleid(lordId);
    return march;
}

void addPatrol(const Lord& lord, const Lord& neighbour, int64_t now, getMarchInfo& patrols) {
    const int home = lord.getCity().nodeid();
    const int goal = neighbour.getCity().nodeid();
    const int64_t millis = getRideMillis(home, goal, kPatrolSpeed);
    // A lord who is alone in the land is his own nearest neighbour. His way takes no time, and the
    // division below would be by zero.
    if (millis == 0) return;
    // Trips are counted from the clock's zero, even ones out and odd ones back. With 40'000 a
    // trip, 100'000 falls into trip 2, which went out at 80'000; at 130'000 trip 3 is on its way
    // back since 120'000. Each call within a trip thus gives the same start.
    const int64_t trip = now / millis;
    const bool isReturning = trip % 2 != 0;
    const int64_t start = trip * millis;
    const Ride ride = isReturning ? Ride{goal, home, kPatrolSpeed, start} : Ride{home, goal, kPatrolSpeed, start};
    auto& march = addRide(ride, lord.getId(), lord.getRole().name(), patrols);
    march.set_originname((isReturning ? neighbour : lord).getCity().name());
    march.set_destname((isReturning ? lord : neighbour).getCity().name());
    march.set_trooproleaalliceid(lord.getRole().allianceid());
}

/// However far he lives, his riders are on their way for as long as one can watch them.
void addRevenge(const Lord& player, const Revenge& revenge, getMarchInfo& rides) {
    const int goal = player.getCity().nodeid();
    // Chooses the speed so that the ride fills the time from start to arrival: a way of 600'000 at
    // speed 1 and a span of 20'000 give speed 30. The start is then counted back from the arrival,
    // so that rounding the speed never shifts the moment when they come. The span mustn't be zero.
    const int64_t atWalk = getRideMillis(revenge.home, goal, 1);
    const int speed = std::max(static_cast<int>(atWalk / (revenge.arrival - revenge.start)), 1);
    auto& march =
        addRide({revenge.home, goal, speed, revenge.arrival - atWalk / speed}, revenge.lordId, revenge.leader, rides);
    march.set_destname(player.getCity().name());
}

void tellOfTroops(World& world, Lord& player) {
    std::vector<const Lord*> lords;
    for (const auto& lord : world.getLords()) {
        const bool isThere = resolve(lord->getCity().nodeid()).land == player.watchedLand;
        // Only lords whom nobody plays send patrols; the marches of the others come from
        // listMarches.
        if (isThere && !world.isPlayed(*lord)) lords.push_back(lord.get());
    }
    getMarchInfo troops = listMarches(world, player.watchedLand);
    // Riders out for revenge head for the player's own city, so they are shown only while he looks
    // at his home land.
    const bool isHome = resolve(player.getCity().nodeid()).land == player.watchedLand;
    const std::optional<Revenge> revenge = isHome ? findRevenge(world, player) : std::nullopt;
    for (const Lord* lord : lords) {
        // Puts the lord himself behind everybody else. Otherwise he would be his own nearest
        // neighbour at distance 0, and no patrol would ever ride.
        const auto isNearer = [lord](const Lord* a, const Lord* b) {
            return a != lord && (b == lord || getWay(*lord, *a) < getWay(*lord, *b));
        };
        // Peasants stay on their fields.
        if ((revenge && revenge->lordId == lord->getId()) || lord->getCity().name() == kCroft) continue;
        // Peasants are still in the list, so a patrol may ride to one of them. The list holds at
        // least this lord, so there is always a smallest element.
        addPatrol(*lord, **std::min_element(lords.begin(), lords.end(), isNearer), world.now(), troops);
    }
    if (revenge) addRevenge(player, *revenge, troops);
    world.tell(player, troops);
    const getBattleInfo battles = listBattles(world, player.watchedLand);
    if (!battles.battleinfo().empty()) world.tell(player, battles);
}

/// Rebels hate those who have fought much.
constexpr int64_t kExploitPerHatred = 1000;

void describe(const Lord& lord, int64_t now, getMapInfo::NodeInfo& info) {
    const loginToCp::RoleInfo& role = lord.getRole();
    const loginToCp::CityInfo& city = lord.getCity();
    info.set_roleid(role.id());
    info.set_rolename(role.name());
    info.set_alliancename(role.alliancename());
    info.set_racetype(role.racetype());
    info.set_cityname(city.name());
    info.set_citystatus(city.status());
    info.set_halllevel(lord.getLevel(iTYPE_TOWN_HALL));
    // Rounded down: 3'500 exploit make a hatred of 3.
    info.set_hatredvalue(static_cast<int>(role.totalexploit() / kExploitPerHatred));
    // Of the three kinds of protection the one that lasts longest counts, as in isProtected. Times
    // that are over are left unset.
    const int64_t protectedUntil =
        std::max({city.newprotecttime(), city.moveprotecttime(), city.useprotectshieldlimittime()});
    if (protectedUntil > now) info.set_endprotecttime(protectedUntil);
    if (city.endconfusiontime() > now) info.set_endconfusiontime(city.endconfusiontime());
}

/// What an alliance has held since long ago no lord of today has taken.
void tellOfWonder(World& world, const Lord& lord, getMapInfo::NodeInfo& info) {
    if (getBaseWonderLocByNodeId(info.nodeid()) == nullptr) return;
    const getWonderInfo holder = describeHolder(world, info.nodeid());
    if (!holder.occupyalliance().empty()) info.set_alliancename(holder.occupyalliance());
    // The holder's name and the alliance's id are only for members of the holding alliance. The
    // test for 0 also stops a lord without an alliance, whose empty alliance name would equal that
    // of a wonder nobody holds.
    if (lord.getRole().allianceid() == 0 || holder.occupyalliance() != lord.getRole().alliancename()) return;
    info.set_occupyname(holder.occupyname());
    info.set_occupyroleallianceid(lord.getRole().allianceid());
}

/// The operands: the lord, 0, and the middle of what he looks at.
int showMap(const Ask& ask, getMapInfo& reply) {
    // Settles the land when somebody first looks at it. It comes before the nodes are read, so
    // that the new cities are already in this reply.
    populate(ask.world);
    const NodePlace middle = resolve(ask.number(2));
    const std::map<int, Lord*> occupiers = listOccupiers(ask.world);
    for (int x = std::max(middle.x - kWidth, 0); x <= middle.x + kWidth; ++x) {
        for (int y = std::max(middle.y - kHeight, 0); y <= middle.y + kHeight; ++y) {
            const int nodeId = combine(middle.land, x, y);
            // The loops are cut off at 0 only; places beyond the far edges have no node
            // information and drop out here.
            if (NodeMgr::sharedInstance().getNodeInfo(x, y) == nullptr) continue;
            const Goal goal = findGoal(ask.world, ask.lord(), nodeId);
            auto& info = *reply.add_nodeinfo();
            info.set_nodeid(nodeId);
            info.set_nodetype(static_cast<int>(goal.type));
            // For a boss the field of the hall's level carries the number of his soldiers.
            const int level = goal.bossDay > 0 ? goal.bossSoldiers : goal.level;
            if (level > 0) info.set_halllevel(level);
            if (goal.owner != nullptr) describe(*goal.owner, ask.world.now(), info);
            const auto held = occupiers.find(nodeId);
            // A lord who occupies the place today goes before what is told of a wonder's old
            // holder.
            if (held == occupiers.end()) {
                tellOfWonder(ask.world, ask.lord(), info);
                continue;
            }
            info.set_occupyname(held->second->getRole().name());
            info.set_occupyroleallianceid(held->second->getRole().allianceid());
        }
    }
    // tellOfTroops reads the watched land, so it must be set first.
    ask.lord().watchedLand = middle.land;
    tellOfTroops(ask.world, ask.lord());
    return kDone;
}

int leaveMap(const Ask& ask, leaveThirdMap&) {
    // With 0 the regular news in addMap stops for this lord.
    ask.lord().watchedLand = 0;
    return kDone;
}

int showWorld(const Ask& ask, getWorldMapInfo& reply) {
    for (const Ref<BaseWonderLoc>& wonder : getBaseWonderLocArray()) {
        auto& info = *reply.add_wonderinfo();
        info.set_nodeid(combine(wonder->getLand(), wonder->getThirdX(), wonder->getThirdY()));
        const getWonderInfo holder = describeHolder(ask.world, info.nodeid());
        if (holder.has_occupyalliance()) info.set_alliancename(holder.occupyalliance());
        // The node's id must be set in info by now, since the search compares with it. If several
        // battles go on there, the end of the first one found is told.
        const std::vector<March> fights = findMarches(
            ask.world, [&info](const March& one) { return one.isBattling() && one.goalNode() == info.nodeid(); });
        if (!fights.empty()) info.set_endbattletime(getEnd(ask.world, fights.front()));
    }
    return kDone;
}

constexpr int kRandomMap = 15006;
constexpr int kChosenMap = 15007;

/// False when the lord has neither the prop nor the diamonds.
bool payWithProp(Lord& lord, int prop, bool inDiamonds) {
    const BaseProperty* row = rowsOf<BaseProperty>().find(prop);
    // Diamonds pay the prop's price without touching those he has in his bag. A prop that isn't in
    // the table can't be bought.
    if (inDiamonds) return row != nullptr && lord.pay({.diamonds = row->getMoney()});
    if (lord.countProps(prop) == 0) return false;
    lord.addProps(prop, -1);
    return true;
}

// Moves without asking whether the place is free or paid for, so the callers settle both before.
// Any reply with these five setters will do.
template <class Reply>
int move(const Ask& ask, int nodeId, Reply& reply) {
    Lord& lord = ask.lord();
    // A reference, so the reply below tells the protection time that moveHome has just written.
    const loginToCp::CityInfo& city = lord.getCity();
    // He has come for something, and needn't wait for it.
    moveHome(lord, nodeId, ask.world.now());
    speakAsAlly(ask.world, lord, "Your city has wheels, " + lord.getRole().name() + "? I want some, too!");
    reply.set_cityid(city.id());
    reply.set_nodeid(nodeId);
    reply.set_cityname(city.name());
    reply.set_rolename(lord.getRole().name());
    reply.set_moveprotecttime(city.moveprotecttime());
    return kDone;
}

/// The operands: the lord, his city, and whether diamonds pay.
int moveSomewhere(const Ask& ask, moveCityByRandom& reply) {
    if (!payWithProp(ask.lord(), kRandomMap, ask.flag(2))) return kTooPoor;
    return move(ask, findFreeNode(ask.world, resolve(ask.lord().getCity().nodeid()).land), reply);
}

/// The operands: the lord, his city, the place, and whether diamonds pay.
int moveThere(const Ask& ask, moveCity& reply) {
    const Goal goal = findGoal(ask.world, ask.lord(), static_cast<int>(ask.number(2)));
    // Checked before the payment, so a refused place costs nothing.
    if (goal.type != NodeType::Village) return kNoRoom;
    if (!payWithProp(ask.lord(), kChosenMap, ask.flag(3))) return kTooPoor;
    reply.set_paytype(static_cast<int>(ask.number(3)));
    return move(ask, goal.nodeId, reply);
}

/// In a kept world, too. Who serves others already stays with them.
void joinForces(World& world) {
    League* oath = world.findLeague(kIronOath);
    // The River Wardens are the mark that this has been done: once they exist, later calls change
    // nothing. Without the Iron Oath nobody joins anything.
    if (oath == nullptr || world.findLeague(kRiverWardens) != nullptr) return;
    League& wardens = world.addLeague("River Wardens", kRiverWardens);
    auto& info = *wardens.state.mutable_getallianceinfo()->mutable_allianceinfo(0);
    info.set_alliancelevel(3);
    info.set_autoapplystatus(1);
    info.set_alliancebulletin("Whoever drinks from our river is our friend. Newcomers first!");
    for (int i = kFirstOath; i < static_cast<int>(std::size(kSettlers)); ++i) {
        Lord* lord = findNeighbour(world, kSettlers[i]);
        if (lord == nullptr || lord->getRole().allianceid() != 0) continue;
        League& league = i < kFirstWarden ? *oath : wardens;
        // The first who comes into the still empty league of the wardens leads it, usually index
        // 14; those after him are members.
        admit(world, league, *lord,
              &league == &wardens && wardens.getMembers().empty() ? Office::Leader : Office::Member);
    }
}

}  // namespace

/// Every other village gets a lord. Those who have settled in a kept world stay.
void populate(World& world) {
    // The first settler's name stands for all of them. If he is known, nobody is settled again.
    if (isKnown(world, kSettlers[0])) return joinForces(world);
    // Listed once before anybody moves in, so the indices below don't shift. All 22 settlers need
    // at least 43 free villages; with fewer, the last ones are left out.
    const std::vector<int> villages = listVillages(world, kTheirLand);
    for (int i = 0; i < static_cast<int>(std::size(kSettlers)); ++i) {
        if (2 * static_cast<size_t>(i) < villages.size())
            settle(world, world.addLord(), i, villages[2 * static_cast<size_t>(i)]);
    }
    joinForces(world);
}

void armSettlers(World& world) {
    std::vector<Lord*> settlers;
    for (int i = 0; i < static_cast<int>(std::size(kSettlers)); ++i) {
        Lord* lord = findNeighbour(world, kSettlers[i]);
        if (lord == nullptr) continue;
        settlers.push_back(lord);
        const auto& heroes = lord->state.getheroesinfo().heroinfo();
        const auto isRebel = [](const auto& hero) {
            const BaseHeroEx* variant = rowsOf<BaseHeroEx>().find(hero.newid());
            return variant != nullptr && !servesLords(*variant);
        };
        // In a kept world a settler may still lead a hero who doesn't serve lords. Heroes who
        // aren't in the table are no reason for a change.
        if (std::ranges::any_of(heroes, isRebel)) giveHero(world, *lord, i);
    }
    // Everybody gets his guards by rule before surround runs. That makes canBeArmed true for them
    // once more, so those near a player can then take their rows from kBesideNewcomer.
    for (Lord* settler : settlers) {
        if (!canBeArmed(world, *settler)) continue;
        live(world, *settler, getHousehold(settler->getLevel(iTYPE_TOWN_HALL)));
        forgetVictories(world, settler->getCity().nodeid());
    }
    // Only lords with an account are surrounded; settlers and peasants have none.
    for (const auto& lord : world.getLords()) {
        if (!lord->getAccount().empty()) surround(world, *lord, settlers);
    }
}

int findFreeNode(World& world, int land) {
    constexpr int kMapSize = 240;
    // Nearer to the edge the bars above and below the map would hide a city.
    constexpr int kEdge = 4;
    // Draws x and y from 4 to 235 until a village is vacant, so the land must have one left.
    while (true) {
        const int x = kEdge + world.random(kMapSize - 2 * kEdge);
        const int y = kEdge + world.random(kMapSize - 2 * kEdge);
        const int node = combine(land, x, y);
        if (isVacant(world, node)) return node;
    }
}

int findHomeForNewcomer(World& world) {
    // Among the others, so that his map is full of life.
    constexpr size_t kHomes = 12;
    // The settlers must have their places first, or the newcomer could get one that was meant for
    // them.
    populate(world);
    std::vector<int> villages = listVillages(world, kTheirLand);
    // Nobody else holds his castle.
    std::erase_if(villages, [held = listOccupiers(world)](int village) { return held.contains(village); });
    // One of the twelve free villages nearest to the middle of the settlers' land, or of fewer if
    // there aren't twelve. With none at all, any free one in that land will do.
    const int near = static_cast<int>(std::min(kHomes, villages.size()));
    const int home =
        near > 0 ? villages[static_cast<size_t>(world.random(near))] : findFreeNode(world, kTheirLand.land);
    // The newcomer's city isn't at home yet, so home still counts as vacant. It can't go to the
    // peasant, though, because listVillages leaves out its middle. House and land go together:
    // land 2 gives house 1.
    settlePeasant(world, kTheirLand.land - 1, listVillages(world, resolve(home)).front());
    return home;
}

bool isPeasant(const Lord& lord) {
    return lord.getAccount().empty() && lord.getCity().name() == kCroft;
}

Lord& findPeasant(World& world, const Lord& lord) {
    constexpr float kNear = 8;
    const NodePlace home = resolve(lord.getCity().nodeid());
    Lord* peasant = world.findLord([&](const Lord& one) {
        // The land must be compared as well, since getWay looks only at x and y and would find a
        // peasant at the same spot of another land.
        return isPeasant(one) && resolve(one.getCity().nodeid()).land == home.land && getWay(lord, one) <= kNear;
    });
    return peasant != nullptr ? *peasant : settlePeasant(world, home.land - 1, listVillages(world, home).front());
}

void gatherPeople(World& world, Lord& peasant) {
    constexpr int kPeople = 15;
    constexpr int kHarvest = 12'000;
    // Brings him back to full strength, however many he has lost.
    guard(world, peasant, kPeople, kArchers);
    loginToCp::CityInfo& croft = peasant.getCity();
    // Raises the stores to the harvest but never lowers them.
    croft.set_totalgrain(std::max(croft.totalgrain(), kHarvest));
    croft.set_totaliron(std::max(croft.totaliron(), kHarvest));
}

int getSpearmen(int house) {
    return 120'150 + 1000 * house;
}

void moveHome(Lord& lord, int nodeId, int64_t protectedUntil) {
    loginToCp::CityInfo& city = lord.getCity();
    for (TroopInfo& troop : *lord.getLogin().mutable_troopinfo()) {
        // Only troops at the old home move along; those elsewhere stay where they are. The
        // comparison needs the old node, so the city's own is changed after the loop.
        if (troop.nodeid() != city.nodeid()) continue;
        troop.set_nodeid(nodeId);
        // Those who fought for the old place are out of the battle.
        if (troop.status() == static_cast<int>(TroopStatus::Battling)) troop.set_status(troop.garrisonstatus());
    }
    city.set_nodeid(nodeId);
    city.set_moveprotecttime(protectedUntil);
}

bool isProtected(const Lord& lord, int64_t now) {
    const loginToCp::CityInfo& city = lord.getCity();
    return std::max({city.newprotecttime(), city.moveprotecttime(), city.useprotectshieldlimittime()}) > now;
}

void addMap(World& world) {
    world.on(showMap);
    world.on(leaveMap);
    world.on(showWorld);
    // The time of the last news is kept in the callback itself and begins at 0. So the first round
    // with a watched land tells at once, and the next ones are at least 5 seconds apart.
    world.often([told = int64_t{0}](World& world, Lord& player) mutable {
        if (player.watchedLand == 0 || world.now() < told + kNewsMillis) return;
        told = world.now();
        tellOfTroops(world, player);
    });
    world.on(moveSomewhere);
    world.on(moveThere);
}
