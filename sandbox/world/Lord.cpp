/*
 * Reads and changes one lord's state, which lives in protocol messages rather than in fields of
 * its own. Lookups search the repeated lists of the login; some return null when nothing fits,
 * while getTroop and getCounter add the entry instead. Treasures move through pay and earn:
 * addProps turns treasure props into earnings, useProp either takes from the bag or pays, and earn
 * ends in learn, which raises the level and the power. The free functions at the end count and
 * fill the teams of a troop.
 */
#include "sandbox/world/Lord.h"

#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/city/Buildings.h"

namespace {

// Props that stand for one of the lord's treasures.

constexpr int kSoulProp = 15010;
constexpr int kCoinProp = 15012;
constexpr int kDiamondProp = 15013;

/// What a lord's own level makes of his power. It grows with every lesson, and with each level more.
int getLevelStrength(const loginToCp::RoleInfo& role) {
    // Four times the square of the level, with the way to the next level as its fraction: level 10
    // gives 400, halfway to 11 gives 4 * 10.5 * 10.5 = 441, and level 11 gives 484.
    constexpr double kStrength = 4;
    const BaseRoleCfg* next = rowsOf<BaseRoleCfg>().find(role.level() + 1);
    // Divided as double, or the fraction would be cut to 0. At the highest level there is no next
    // row and experience adds nothing.
    const double part = next != nullptr ? static_cast<double>(role.experience()) / next->getExperience() : 0;
    const double level = role.level() + std::min(part, 1.0);
    return static_cast<int>(kStrength * level * level);
}

}  // namespace

loginToCp::BuildingInfo* Lord::findBuilding(int64_t id) {
    return findIn(getLogin().mutable_buildinginfo(), [id](const auto& building) { return building.id() == id; });
}

TroopInfo* Lord::findTroop(int64_t id) {
    return findIn(getLogin().mutable_troopinfo(), [id](const auto& troop) { return troop.id() == id; });
}

// Adds an empty troop of the type when there is none, so garrison and infirmary can be used
// without a test for null. Merely asking may therefore change the login.
TroopInfo& Lord::getTroop(int type) {
    auto* troops = getLogin().mutable_troopinfo();
    if (TroopInfo* troop = findIn(troops, [type](const auto& one) { return one.type() == type; })) return *troop;
    TroopInfo& troop = *troops->Add();
    troop.set_type(type);
    return troop;
}

int Lord::getLevel(int buildingType) const {
    int level = 0;
    for (const auto& building : getLogin().buildinginfo()) {
        if (building.type() == buildingType) level = std::max(level, building.level());
    }
    // The highest counts, not the sum: buildings of levels 3 and 5 give 5.
    return level;
}

int Lord::getTechLevel(int techId) const {
    const auto* tech = findIn(&getLogin().techinfo(), [techId](const auto& one) { return one.techid() == techId; });
    return tech != nullptr ? tech->techlevel() : 0;
}

float Lord::getTechBonus(int techId) const {
    const BaseTech* row = rowsOf<BaseTech>().find(techId);
    if (row == nullptr) return 0;
    // The effect is given per level in ten-thousandths: level 3 with an effect of 200 adds 0.06.
    // The cast comes before the division, which would otherwise drop the fraction.
    return static_cast<float>(getTechLevel(techId) * row->getLevelEffect()) / 10000;
}

bool Lord::hasTitle(int title) const {
    const auto& titles = getRole().titles();
    return std::find(titles.begin(), titles.end(), title) != titles.end();
}

int Lord::findRuledLand(int64_t allianceId) const {
    const auto* ruler = findIn(&state.getzhuhouinfo().zhuhouinfo(), [allianceId](const auto& one) {
        // Id 0 means no alliance and must not match, or a lord without one would seem to rule any
        // land whose entry names none.
        return allianceId != 0 && one.allianceid() == allianceId;
    });
    return ruler != nullptr ? ruler->maptype() : 0;
}

// The reference points into the login, so callers count by changing it. A first request adds the
// counter.
loginToCp::WelfareQueueInfo& Lord::getCounter(int action) {
    auto* counters = getLogin().mutable_welfarequeueinfo();
    if (auto* counter = findIn(counters, [=](const auto& one) { return one.type() == action; })) return *counter;
    auto* counter = counters->Add();
    counter->set_type(action);
    return *counter;
}

// What lies around him is told by the login: here only what he has won is kept.

int64_t Lord::getVictory(int nodeId) const {
    const auto* place =
        findIn(&state.getwildmapinfo().wildinfo(), [=](const auto& one) { return one.nodeid() == nodeId; });
    // The entry's generatetime holds the time of the victory.
    return place != nullptr ? place->generatetime() : 0;
}

void Lord::noteVictory(int nodeId, int64_t now) {
    auto* places = state.mutable_getwildmapinfo()->mutable_wildinfo();
    // One entry for each place: a later victory overwrites the time of the earlier one.
    auto* place = findIn(places, [=](const auto& one) { return one.nodeid() == nodeId; });
    if (place == nullptr) place = places->Add();
    place->set_nodeid(nodeId);
    place->set_generatetime(now);
}

int Lord::countProps(int propId) const {
    const auto* props = findIn(&getLogin().knapsackinfo(), [=](const auto& one) { return one.propid() == propId; });
    return props != nullptr ? props->count() : 0;
}

void Lord::addProps(int propId, int count) {
    // Souls, coins and diamonds don't enter the bag, so countProps doesn't tell how many he has of
    // them.
    if (propId == kSoulProp) return earn({.soul = count});
    if (propId == kCoinProp) return earn({.coin = count});
    if (propId == kDiamondProp) return earn({.diamonds = count});
    auto* bag = getLogin().mutable_knapsackinfo();
    auto* props = findIn(bag, [propId](const auto& one) { return one.propid() == propId; });
    if (props == nullptr) {
        props = bag->Add();
        props->set_propid(propId);
    }
    props->set_count(props->count() + count);
    // The count may be negative, as when useProp takes one: 1 - 1 = 0 removes the entry. This
    // comes last because erasing moves entries, after which props may point to another.
    eraseFrom(bag, [](const auto& one) { return one.count() <= 0; });
}

bool Lord::useProp(int propId, bool byDiamonds) {
    const BaseProperty* row = rowsOf<BaseProperty>().find(propId);
    // A prop without a row can't be used either way; the bag matters only when he doesn't buy.
    if (row == nullptr || (!byDiamonds && countProps(propId) == 0)) return false;
    // What is bought is used at once, so the bag stays untouched. Carrying out the prop's effect
    // is left to the caller.
    if (byDiamonds) return pay({.diamonds = row->getMoney()});
    addProps(propId, -1);
    return true;
}

int Lord::getStorageMax() const {
    const auto* storage =
        dynamic_cast<const TownStorage*>(getBuildings(iTYPE_TOWN_STORAGE, getLevel(iTYPE_TOWN_STORAGE)));
    // Without a storehouse the limit is 0, and earn then keeps no grain or iron.
    return storage != nullptr ? storage->getStorageMax() : 0;
}

bool Lord::pay(const Price& price) {
    loginToCp::RoleInfo& role = getRole();
    loginToCp::CityInfo& city = getCity();
    // Everything is compared before anything is taken, so one shortage leaves all the treasures as
    // they were. Amounts are expected to be zero or more, and experience is ignored.
    if (city.totalgrain() < price.grain || city.totaliron() < price.iron || role.coin() < price.coin ||
        role.money() < price.diamonds || role.exploit() < price.exploit || role.soulcount() < price.soul) {
        return false;
    }
    city.set_totalgrain(static_cast<int>(city.totalgrain() - price.grain));
    city.set_totaliron(static_cast<int>(city.totaliron() - price.iron));
    role.set_coin(role.coin() - price.coin);
    role.set_money(static_cast<int>(role.money() - price.diamonds));
    role.set_exploit(role.exploit() - price.exploit);
    role.set_soulcount(static_cast<int>(role.soulcount() - price.soul));
    // Diamonds spent are also summed up for the activity that counts them; purchases through
    // useProp are included, as they pay here too.
    getMoneyConsumeActivity& spent = *state.mutable_getmoneyconsumeactivity();
    spent.set_consumemoney(static_cast<int>(spent.consumemoney() + price.diamonds));
    return true;
}

void Lord::earn(const Price& gain) {
    // Room is made before the gain is added: holding 900 of at most 1000, a gain of 300 gives
    // min(900, 700) + 300 = 1000. A loss stops at 0 instead: 300 - 500 gives 0.
    const auto store = [max = getStorageMax()](int held, int64_t more) {
        return static_cast<int>(more < 0 ? std::max<int64_t>(held + more, 0)
                                         : std::min<int64_t>(held, max - more) + more);
    };
    loginToCp::RoleInfo& role = getRole();
    loginToCp::CityInfo& city = getCity();
    city.set_totalgrain(store(city.totalgrain(), gain.grain));
    city.set_totaliron(store(city.totaliron(), gain.iron));
    role.set_coin(role.coin() + gain.coin);
    role.set_money(static_cast<int>(role.money() + gain.diamonds));
    role.set_exploit(role.exploit() + gain.exploit);
    // The total rises along with exploit, but pay lowers only the latter.
    role.set_totalexploit(role.totalexploit() + gain.exploit);
    role.set_soulcount(static_cast<int>(role.soulcount() + gain.soul));
    learn(gain.experience);
}

void Lord::learn(int64_t experience) {
    loginToCp::RoleInfo& role = getRole();
    // Taken before anything changes, since the power is corrected by the difference below.
    const int before = getLevelStrength(role);
    role.set_experience(static_cast<int>(role.experience() + experience));
    // Experience counts from the start of the current level, and one gain may bring several. If
    // the next two levels need 100 and 200, a gain of 350 from nothing raises him by two and
    // leaves 50. At the highest level it just piles up.
    while (true) {
        const BaseRoleCfg* next = rowsOf<BaseRoleCfg>().find(role.level() + 1);
        if (next == nullptr || role.experience() < next->getExperience()) break;
        role.set_experience(role.experience() - next->getExperience());
        role.set_level(role.level() + 1);
    }
    // Only the part that comes from his level is exchanged, so whatever else the power contains is
    // kept.
    role.set_currstrength(role.currstrength() + getLevelStrength(role) - before);
}

int countPeople(const TroopInfo& troop) {
    int people = 0;
    for (const TeamInfo& team : troop.teaminfo()) {
        const Soldier* soldier = rowsOf<Soldier>().find(team.soldiertype());
        // Teams of a kind without a row add no people, although countMen still counts them.
        if (soldier != nullptr) people += team.quantity() * soldier->getPopulation();
    }
    return people;
}

int countMen(const TroopInfo& troop) {
    int men = 0;
    for (const TeamInfo& team : troop.teaminfo()) men += team.quantity();
    return men;
}

// The id is used only when the troop has no team of this kind yet; otherwise the team keeps its
// own and only its quantity grows.
TeamInfo& addSoldiers(TroopInfo& troop, int soldierType, int quantity, int64_t newId) {
    TeamInfo* team =
        findIn(troop.mutable_teaminfo(), [=](const auto& one) { return one.soldiertype() == soldierType; });
    if (team == nullptr) {
        team = troop.add_teaminfo();
        team->set_id(newId);
        team->set_soldiertype(soldierType);
    }
    team->set_quantity(team->quantity() + quantity);
    return *team;
}
