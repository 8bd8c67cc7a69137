#include "model/world/Fires.h"
#include "base/NodeId.h"
#include "model/ModelTypes.h"
#include "model/city/City.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kPrice = 10;
constexpr int64_t kMostAtOnce = 9999;
/// An extinguisher puts out what two pots have lit.
constexpr int kPotsPerExtinguisher = 2;

constexpr int64_t kLongest = 1'800'000;

/// How a fire goes on. A lord's state remembers who lit it, when, and with how many pots.
struct Fire {
    explicit Fire(const Lord& owner)
        : begin(owner.state.burncity().burntime()),
          strength(10 * owner.getLevel(iTYPE_TOWN_HALL)),
          power(kPowerOfPot * owner.state.burncity().keroseneporcount()) {
        const double millis = power > 0 ? strength / power * kHour : kLongest + 1;
        burnsDown = millis <= kLongest;
        end = begin + (burnsDown ? static_cast<int64_t>(millis) : kLongest);
    }
    double getWear(int64_t now) const { return strength - power * static_cast<double>(now - begin) / kHour; }

    int64_t begin;
    double strength;
    /// What the city loses in an hour.
    double power;
    int64_t end = 0;
    bool burnsDown = false;
};

/// Those who sit at a client hear of it.
template <class Message>
void tellBoth(World& world, Lord& owner, const std::string& burner, const std::string& except, const Message& news) {
    for (const auto& lord : world.getLords()) {
        const std::string& name = lord->getRole().name();
        const bool isConcerned = lord.get() == &owner || name == burner;
        if (isConcerned && name != except && !lord->getAccount().empty()) world.tell(*lord, news);
    }
}

void harmBuildings(Lord& owner) {
    for (auto& building : *owner.getLogin().mutable_buildinginfo()) {
        switch (building.type()) {
            case iTYPE_RES_FARM:
            case iTYPE_RES_SMELT:
            case iTYPE_MILITARY_CAMP:
            case iTYPE_TOWN_INFIRMARIES:
            case iTYPE_TOWN_MARKET:
                building.set_level(std::max(building.level() - 1, 1));
                break;
            default:
                break;
        }
    }
}

/// Those who held a city that is gone stay in the village that is left.
void renamePlace(World& world, int nodeId) {
    for (const auto& lord : world.getLords()) {
        for (TroopInfo& troop : *lord->getLogin().mutable_troopinfo()) {
            if (troop.nodeid() == nodeId) troop.set_nodename(findGoal(world, *lord, nodeId).name);
        }
    }
}

/// The people of a city that is lost build it anew elsewhere.
void endFire(World& world, Lord& owner, bool isLost) {
    const std::string burner = owner.state.burncity().burnrolename();
    loginToCp::CityInfo& city = owner.getCity();
    endBurnCity news;
    news.set_status(isLost ? 1 : 0);
    news.set_oldnodeid(city.nodeid());
    news.set_cityname(city.name());
    news.set_rolename(burner);
    news.set_downgradelevel(isLost ? 1 : 0);
    owner.state.clear_burncity();
    city.set_status(city.status() & ~kCityBurning);
    if (isLost) {
        // What has grown until now has grown on all levels.
        grow(owner, world.now());
        harmBuildings(owner);
        moveHome(owner, findFreeNode(world, resolve(city.nodeid()).land), world.now() + kProtection);
        renamePlace(world, news.oldnodeid());
        news.set_newnodeid(city.nodeid());
        news.set_moveprotecttime(city.moveprotecttime());
    }
    tellBoth(world, owner, burner, "", news);
}

/// Somebody throws pots or extinguishers into a fire, or lights it.
void feed(World& world, const Lord& actor, Lord& owner, int pots, int extinguishers) {
    burnCity& fire = *owner.state.mutable_burncity();
    if (!fire.has_burntime()) {
        fire.set_burntime(world.now());
        fire.set_burnrolename(actor.getRole().name());
        owner.getCity().set_status(owner.getCity().status() | kCityBurning);
    }
    fire.set_keroseneporcount(fire.keroseneporcount() + pots - kPotsPerExtinguisher * extinguishers);
    burnCity news;
    news.set_nodeid(owner.getCity().nodeid());
    news.set_cityname(owner.getCity().name());
    news.set_rolename(actor.getRole().name());
    news.set_burnrolename(fire.burnrolename());
    news.set_burnedrolename(owner.getRole().name());
    if (pots > 0) news.set_keroseneporcount(pots);
    if (extinguishers > 0) news.set_extinguishercount(extinguishers);
    news.set_burntime(world.now());
    news.set_surplustime(std::max<int64_t>(Fire(owner).end - world.now(), 0));
    tellBoth(world, owner, fire.burnrolename(), actor.getRole().name(), news);
    if (fire.keroseneporcount() <= 0) endFire(world, owner, false);
}

/// What he lacks of it costs diamonds, where he agrees.
bool take(const Ask& ask, int pots, int extinguishers) {
    Lord& lord = ask.lord();
    const int heldPots = std::min(pots, lord.countProps(kFirePot));
    const int heldExtinguishers = std::min(extinguishers, lord.countProps(kExtinguisher));
    const int missing = pots - heldPots + extinguishers - heldExtinguishers;
    if (missing > 0 && (!ask.flag(4) || !lord.pay({.diamonds = kPrice * missing}))) return false;
    lord.addProps(kFirePot, -heldPots);
    lord.addProps(kExtinguisher, -heldExtinguishers);
    return true;
}

/// The operands: the lord, the place, the pots, the extinguishers, and whether diamonds pay what is missing.
int burn(const Ask& ask, burnCity&) {
    Lord* owner = findGoal(ask.world, ask.lord(), static_cast<int>(ask.number(1))).owner;
    const auto pots = static_cast<int>(std::clamp<int64_t>(ask.number(2), 0, kMostAtOnce));
    const auto extinguishers = static_cast<int>(std::clamp<int64_t>(ask.number(3), 0, kMostAtOnce));
    if (owner == nullptr || pots + extinguishers == 0) return kRefused;
    if (pots == 0 && !owner->state.has_burncity()) return kRefused;
    if (!take(ask, pots, extinguishers)) return kTooPoor;
    feed(ask.world, ask.lord(), *owner, pots, extinguishers);
    return kDone;
}

/// The operands: the lord, and the place.
int describeFire(const Ask& ask, getBurnInfo& reply) {
    const Lord* owner = findGoal(ask.world, ask.lord(), static_cast<int>(ask.number(1))).owner;
    if (owner == nullptr) return kRefused;
    const Fire fire(*owner);
    const bool isBurning = owner->state.has_burncity();
    reply.set_firepower(static_cast<float>(fire.power));
    reply.set_wear(static_cast<float>(isBurning ? fire.getWear(ask.world.now()) : fire.strength));
    reply.set_surplustime(isBurning ? (fire.end - ask.world.now()) / 1000 : 0);
    reply.set_buildinglevel(owner->getLevel(iTYPE_TOWN_HALL));
    reply.set_canburn(isBurning && fire.burnsDown ? 1 : 0);
    return kDone;
}

/// Mostly one of the lord's allies has seen the smoke, and throws what he has before it is too late. It doesn't put out
/// the fire, but the city stands.
void callAllies(World& world, Lord& owner) {
    constexpr int64_t kLastMinutes = 300'000;
    constexpr int kHeldByAnAlly = 15;
    constexpr int kFiresThatNobodySees = 4;
    const Fire fire(owner);
    const bool isSeen = fire.begin / 1000 % kFiresThatNobodySees != 0;
    if (!fire.burnsDown || !isSeen || fire.end - world.now() > kLastMinutes) return;
    const int tooMany = owner.state.burncity().keroseneporcount() - owner.getLevel(iTYPE_TOWN_HALL);
    const int needed = tooMany / kPotsPerExtinguisher + 1;
    const Lord* ally = findAlly(world, owner);
    if (ally != nullptr && needed <= kHeldByAnAlly) feed(world, *ally, owner, 0, needed);
}

}  // namespace

void setFire(World& world, Lord& player) {
    constexpr int kFiresForASeriousOne = 8;
    const Lord* stranger = findStranger(world, player);
    if (stranger == nullptr || player.state.has_burncity() || isProtected(player, world.now())) return;
    // Fewer pots than levels go out by themselves.
    const int hall = std::max(player.getLevel(iTYPE_TOWN_HALL), 2);
    const bool isSerious = world.random(kFiresForASeriousOne) == 0;
    feed(world, *stranger, player, (isSerious ? hall : hall / 2) + world.random(hall / 2), 0);
}

void addFires(World& world) {
    world.on(burn);
    world.on(describeFire);
    world.often([](World& world, Lord& /*player*/) {
        for (const auto& lord : world.getLords()) {
            if (!lord->state.has_burncity()) continue;
            callAllies(world, *lord);
            if (!lord->state.has_burncity()) continue;
            const Fire fire(*lord);
            if (fire.end <= world.now()) endFire(world, *lord, fire.burnsDown);
        }
    });
}
