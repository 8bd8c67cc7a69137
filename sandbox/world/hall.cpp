/*
 * Answers what a lord asks of his town: levies of coins, free or paid for with diamonds, a levy on
 * a city that he holds, the options of his city, and its new name. The handlers return a status
 * code, and what may not be done is turned down before any coins are earned. The lord's own levies
 * are worth what getTax finds; a held city pays by the level of its owner's town hall. addHall
 * makes the handlers known to the world.
 */
#include <cmath>

#include "localdb/rows/BaseVip.h"
#include "model/ModelTypes.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/world/Neighbours.h"
#include "sandbox/world/Counts.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// How the login counts levies.
constexpr FreeAction kFreeLevies{.counter = 3, .most = 12, .period = 3'600'000};
constexpr int kForcedLevies = 7;

constexpr int kTaxation = 14003;
constexpr int kTreasurer = 4;

// The price grows by a fifth with each forced levy of the day, is rounded up, and stops at 300
// diamonds: 4 for the first, then 5 and 6, and 300 from the 25th on. The levy is counted after the
// payment, so a lord who is too poor doesn't use one up.
int useForcedLevy(Lord& lord, int64_t now) {
    const BaseVip* vip = rowsOf<BaseVip>().find(lord.getRole().viplevel());
    const int done = countToday(lord, kForcedLevies, now);
    if (vip == nullptr || done >= vip->getCountLevy()) return kRefused;
    const double price = std::min(std::ceil(4 * std::pow(double{1.2f}, done)), 300.0);
    if (!lord.pay({.diamonds = static_cast<int64_t>(price)})) return kTooPoor;
    countOneMore(lord, kForcedLevies, now);
    return kDone;
}

// The bonuses are added up before they multiply the hall's tax. With a tax of 1000, 0.1 for the
// race, 500 from the VIP row (0.05) and 0.1 for the title, the result is 1250. Without a town hall
// it is 0.
float getTax(const Lord& lord) {
    const auto* hall = dynamic_cast<const TownHall*>(getBuildings(iTYPE_TOWN_HALL, lord.getLevel(iTYPE_TOWN_HALL)));
    const BaseVip* vip = rowsOf<BaseVip>().find(lord.getRole().viplevel());
    float bonus = lord.getRole().racetype() == static_cast<int>(RaceType::Sidrath) ? 0.1f : 0;
    if (vip != nullptr) bonus += static_cast<float>(vip->getAdditionLevy()) / 10000;
    bonus += lord.getTechBonus(kTaxation);
    const bool isRuler = lord.findRuledLand(lord.getRole().allianceid()) != 0;
    const float share = isRuler ? static_cast<float>(lord.state.getzhuhouinfo().tex()) * 0.01f : 0;
    const float title = lord.hasTitle(kTreasurer) ? 0.1f : 0;
    return hall != nullptr ? static_cast<float>(hall->getTax()) * (bonus + 1 + title + share) : 0;
}

/// The operands: the lord, whether the levy is free, and the town hall.
int collectLevy(const Ask& ask, levy&) {
    Lord& lord = ask.lord();
    float coins = getTax(lord);
    if (ask.flag(1)) {
        if (countFree(lord, kFreeLevies, ask.world.now()) == 0) return kNotYet;
        useFree(lord, kFreeLevies, ask.world.now());
    } else {
        const int status = useForcedLevy(lord, ask.world.now());
        if (status != kDone) return status;
        // A tax of 1250 becomes 17875.
        coins = coins * 1.5f + 16000;
    }
    lord.earn({.coin = static_cast<int64_t>(std::floor(coins))});
    return kDone;
}

/// The operands: the lord, and a city that he holds. It gives something once a day.
int levyHeldCity(const Ask& ask, levyOccupyCity& reply) {
    Lord& lord = ask.lord();
    const auto nodeId = static_cast<int>(ask.number(1));
    const Lord* owner = findGoal(ask.world, lord, nodeId).owner;
    if (owner == nullptr || findOccupier(ask.world, nodeId) != &lord) return kRefused;
    if (!canBeLevied(lord, nodeId, ask.world.now())) return kLeviedAlready;
    lord.levies[nodeId] = ask.world.now();
    reply.set_gcoin(getTribute(owner->getLevel(iTYPE_TOWN_HALL), rowsOf<BaseVip>().find(lord.getRole().viplevel())));
    lord.earn({.coin = reply.gcoin()});
    return kDone;
}

/// The operands: the lord, the city, and all the bits of its status. He decides on two of them.
int decide(const Ask& ask, changeCityStatus&) {
    constexpr int kOptions = kCityRobOption | kCityWayOption;
    auto& city = ask.lord().getCity();
    // Bits outside kOptions keep their stored value, whatever the request carries in them.
    city.set_status((city.status() & ~kOptions) | (static_cast<int>(ask.number(2)) & kOptions));
    return kDone;
}

/// The operands: the lord, the city, and its new name.
int renameTown(const Ask& ask, renameCity&) {
    if (ask.text(2).empty()) return kRefused;
    auto& city = ask.lord().getCity();
    // Troops are matched by the old name, so this must come before the city gets its new one.
    for (TroopInfo& troop : *ask.lord().getLogin().mutable_troopinfo()) {
        if (troop.nodename() == city.name()) troop.set_nodename(ask.text(2));
    }
    city.set_name(ask.text(2));
    return kDone;
}

}  // namespace

// The day runs from the last levy, not from midnight. A city that was never levied has no entry
// and can be levied at once.
bool canBeLevied(const Lord& lord, int nodeId, int64_t now) {
    constexpr int64_t kDay = 86'400'000;
    const auto levy = lord.levies.find(nodeId);
    return levy == lord.levies.end() || levy->second + kDay <= now;
}

void addHall(World& world) {
    world.on(collectLevy);
    world.on(levyHeldCity);
    world.on(decide);
    world.on(renameTown);
}
