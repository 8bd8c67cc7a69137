/*
 * Lets a lord raise buildings and technologies, and brings the cities of older worlds up to what
 * they should hold. An upgrade or a research first checks its limits and looks for a free queue,
 * then takes the price, and only then fills the queue and raises the level. The queues live in the
 * lord's login: readQueues builds a working copy from them, and writeQueue puts a single changed
 * queue back. clearQueue empties one for diamonds. openBuildings and reviseTechs answer no request
 * but walk over all lords and mend saved data.
 */
#include <cmath>
#include <map>

#include "base/NumberText.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/BaseTechEx.h"
#include "localdb/rows/BaseVip.h"
#include "model/ModelTypes.h"
#include "model/city/Buildings.h"
#include "model/city/CoolingQueues.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// The values are also the type saved with a queue and the place in kClearCounter, so they must not
// be changed on their own.
enum Work { kBuilding = 0, kResearch = 1 };
/// How the login counts the queues that were cleared today.
constexpr int kClearCounter[] = {11, 12};

constexpr int kMasterBuilder = 1;

const TownHall* getHall(const Lord& lord) {
    return dynamic_cast<const TownHall*>(getBuildings(iTYPE_TOWN_HALL, lord.getLevel(iTYPE_TOWN_HALL)));
}

// Changes to the result are lost unless writeQueue saves them. The lord's VIP level says how many
// queues are open, his town hall how much work they bear; the hall's times are multiplied by 1000
// to fit the milliseconds of the queues.
CoolingQueues readQueues(const Lord& lord, Work work) {
    CoolingQueues queues({"", ""});
    if (const BaseVip* vip = rowsOf<BaseVip>().find(lord.getRole().viplevel())) {
        queues.open(work == kBuilding ? vip->getCountQueueBuild() : vip->getCountQueueTech());
    }
    if (const TownHall* hall = getHall(lord)) {
        queues.setLimit(int64_t{1000} * (work == kBuilding ? hall->getBuildingColdTime() : hall->getTechColdTime()));
    }
    for (const auto& queue : lord.getLogin().upgradequeueinfo()) {
        if (queue.type() == work) queues.setEnd(queue.index(), queue.lasttime() + queue.usedtime());
    }
    return queues;
}

// Replaces the saved queue of this kind and index. Start and length are counted from now, so that
// readQueues gets the same end by adding them up. An end that is not after now merely removes the
// queue.
void writeQueue(Lord& lord, Work work, int index, int64_t now, int64_t end) {
    auto* queues = lord.getLogin().mutable_upgradequeueinfo();
    const auto isIt = [=](const auto& one) { return one.type() == work && one.index() == index; };
    const auto* before = findIn(queues, isIt);
    // Help that was asked for stays asked for while the queue still runs; a queue that is new or
    // has run out may ask again. This has to be settled before the old entry is erased, since the
    // pointer leads into it.
    const bool isAskedFor =
        before != nullptr && before->lasttime() + before->usedtime() > now && !before->canrequesthelp();
    eraseFrom(queues, isIt);
    if (end <= now) return;
    auto* queue = queues->Add();
    queue->set_type(work);
    queue->set_index(index);
    queue->set_lasttime(now);
    queue->set_usedtime(static_cast<int>(end - now));
    queue->set_cityid(lord.getCity().id());
    if (work == kBuilding) queue->set_canrequesthelp(!isAskedFor);
}

/// The queue that takes the work on; 0 when all are full.
int start(const Ask& ask, Work work, int seconds) {
    const int64_t now = ask.world.now();
    CoolingQueues queues = readQueues(ask.lord(), work);
    const int queue = queues.choose(now);
    if (!queues.insert(queue, seconds, now)) return 0;
    // The end is read after the insertion, so that the new work is part of it.
    writeQueue(ask.lord(), work, queue, now, queues.getEnd(queue));
    return queue;
}

// The technology shortens the time first, the title then takes a tenth of the rest, and fractions
// are rounded up. With 600 seconds, a bonus of 0.25 and the title, 450 and then 405 are left.
int getBuildingSeconds(const Lord& lord, int seconds) {
    const float left = static_cast<float>(seconds) * (1 - lord.getTechBonus(kMasonry));
    return static_cast<int>(std::ceil(lord.hasTitle(kMasterBuilder) ? left * 0.9f : left));
}

int64_t addBuilding(World& world, Lord& lord, int type) {
    auto* added = lord.getLogin().add_buildinginfo();
    added->set_id(world.makeId());
    added->set_type(type);
    added->set_cityid(lord.getCity().id());
    added->set_level(1);
    return added->id();
}

/// There is only one of most kinds. In an older world another level may have brought it.
bool hasForLong(const Lord& lord, int type) {
    constexpr int kManifold[] = {iTYPE_TOWN_HOUSE, iTYPE_RES_FARM, iTYPE_RES_SMELT};
    // Houses, farms and smelters may stand several times, so for them the answer is no, however
    // many there are.
    return std::ranges::count(kManifold, type) == 0 && lord.getLevel(type) > 0;
}

/// The operands: the lord, the building, and whether diamonds pay.
int upgradeBuilding(const Ask& ask, upgrade& reply) {
    Lord& lord = ask.lord();
    auto* building = lord.findBuilding(ask.number(1));
    if (building == nullptr) return kRefused;
    const int next = building->level() + 1;
    const bool isHall = building->type() == iTYPE_TOWN_HALL;
    // The hall may not rise above the lord's own level, nor other buildings above the hall. With a
    // hall of level 5, a farm can go from 4 to 5 but not to 6.
    if (next > (isHall ? lord.getRole().level() : lord.getLevel(iTYPE_TOWN_HALL))) return kTooLow;
    const Buildings* level = getBuildings(building->type(), next);
    if (level == nullptr) return kTooLow;
    // This has to come before the payment: start returns 0 when all queues are full, and by then
    // the price would be gone.
    if (!readQueues(lord, kBuilding).isAnyFree(ask.world.now())) return kTooBusy;
    const int64_t grain = level->getGrainRequire();
    const int64_t iron = level->getIronRequire();
    // In single precision, as the client has shown it.
    const auto diamonds = static_cast<int64_t>(std::ceil(static_cast<float>(grain + iron) / 1000));
    const Price price = ask.flag(2) ? Price{.diamonds = diamonds} : Price{.grain = grain, .iron = iron};
    if (!lord.pay(price)) return kTooPoor;
    reply.set_index(start(ask, kBuilding, getBuildingSeconds(lord, level->getUpgradeTime())));
    reply.set_lasttime(ask.world.now());
    reply.set_isactivity(0);
    // The new level holds at once. The queue does not delay it but limits how soon further work
    // can be taken on.
    building->set_level(next);
    if (const auto* hall = dynamic_cast<const TownHall*>(level)) {
        for (const int type : {hall->getUnlockID1(), hall->getUnlockID2()}) {
            // An id of 0 means that this level of the hall unlocks nothing in that place.
            if (type == 0 || hasForLong(lord, type)) continue;
            auto* info = reply.add_upgradeinfo();
            info->set_id(addBuilding(ask.world, lord, type));
            info->set_type(type);
        }
    }
    return kDone;
}

/// The operands: the lord, the technology, the seminary, and whether diamonds pay.
int research(const Ask& ask, upgradeTech& reply) {
    constexpr int kEconomy = 1;
    Lord& lord = ask.lord();
    const auto techId = static_cast<int>(ask.number(1));
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    const int next = lord.getTechLevel(techId) + 1;
    const Ref<BaseTechEx> level = BaseTechEx::create(techId, next);
    if (tech == nullptr || level == nullptr || next > lord.getLevel(iTYPE_TOWN_SEMINARY)) return kTooLow;
    if (!readQueues(lord, kResearch).isAnyFree(ask.world.now())) return kTooBusy;
    const int64_t coin = level->getCoinCosts();
    const int64_t exploit = level->getExploitCosts();
    // Technologies of the economy cost coins, all others exploit. The diamond price below tells
    // the two apart by whether there are coins in this one.
    Price price = tech->getTechType() == kEconomy ? Price{.coin = coin} : Price{.exploit = exploit};
    if (ask.flag(3)) {
        const float coins = std::ceil(exchangeCoinToDiamond(level->getCoinCosts()));
        // Ten exploit make a diamond, rounded up: 90 cost 9 and 95 cost 10.
        price = {.diamonds = price.coin > 0 ? static_cast<int64_t>(coins) : (exploit + 9) / 10};
    }
    if (!lord.pay(price)) return kTooPoor;
    reply.set_index(start(ask, kResearch, level->getTimeCosts()));
    reply.set_lasttime(ask.world.now());
    reply.set_isactivity(0);
    auto* techs = lord.getLogin().mutable_techinfo();
    auto* known = findIn(techs, [techId](const auto& one) { return one.techid() == techId; });
    if (known == nullptr) {
        known = techs->Add();
        known->set_techid(techId);
    }
    known->set_techlevel(next);
    return kDone;
}

/// The operands: the lord, the city, the queue, its kind, when the price was shown, and that price without the rise
/// that each clearing of a day brings.
int clearQueue(const Ask& ask, clearCoolQueue& reply) {
    Lord& lord = ask.lord();
    const auto queue = static_cast<int>(ask.number(2));
    const Work work = ask.flag(3) ? kResearch : kBuilding;
    const int64_t now = ask.world.now();
    CoolingQueues queues = readQueues(lord, work);
    auto& clears = lord.getCounter(kClearCounter[work]);
    // The clearings so far must be known to the queues before the cost is asked for, because it
    // rises with them.
    queues.getClears().set(clears.remaincount(), clears.lasttime());
    if (!lord.pay({.diamonds = queues.getClearCost(queue, ask.number(4))})) return kTooPoor;
    clears.set_remaincount(queues.getClears().get() + 1);
    clears.set_lasttime(now);
    // An end of 0 lies in the past, so this removes the saved queue.
    writeQueue(lord, work, queue, now, 0);
    reply.set_currenttime(now);
    return kDone;
}

}  // namespace

// Counts what a lord should have, a newcomer's buildings and whatever his hall has unlocked from
// level 2 on, takes away what he has and adds the rest at level 1. If a newcomer has one farm and
// two levels of the hall bring one more each, a lord with a single farm gets two. A second run
// finds nothing missing.
void openBuildings(World& world, const loginToCp& newcomer) {
    std::map<int, int> first;
    for (const auto& building : newcomer.buildinginfo()) ++first[building.type()];
    for (const auto& lord : world.getLords()) {
        // Neighbours have never built anything themselves.
        const bool builds = lord->getLevel(iTYPE_TOWN_TAVERN) > 0;
        std::map<int, int> missing = builds ? first : std::map<int, int>{{iTYPE_TOWN_INFIRMARIES, 1}};
        for (int level = 2; builds && level <= lord->getLevel(iTYPE_TOWN_HALL); ++level) {
            const auto* hall = dynamic_cast<const TownHall*>(getBuildings(iTYPE_TOWN_HALL, level));
            if (hall == nullptr) continue;
            for (const int type : {hall->getUnlockID1(), hall->getUnlockID2()}) ++missing[type];
        }
        // Halls use 0 for no unlock, and it was counted above like a type.
        missing.erase(0);
        for (const auto& building : lord->getLogin().buildinginfo()) --missing[building.type()];
        // Counts below zero mean that he has more than he needs; the inner loop then does nothing,
        // and no building is taken away.
        for (const auto& [type, count] : missing) {
            for (int i = 0; i < count; ++i) addBuilding(world, *lord, type);
        }
    }
}

void addCity(World& world) {
    world.on(upgradeBuilding);
    world.on(research);
    world.on(clearQueue);
}

void reviseTechs(World& world) {
    constexpr int kSharpAxes = 14006;
    constexpr int kOldLevels = 9;
    for (const auto& lord : world.getLords()) {
        // Whoever has lived since then has this message.
        if (lord->state.has_upgradetech()) continue;
        for (auto& tech : *lord->getLogin().mutable_techinfo()) {
            // Nine old levels become one, rounded up: 1 to 9 give 1, 10 gives 2, and 0 stays 0.
            // Another run over the same lord would divide again, so 20 would become 3 and then 1.
            if (tech.techid() == kSharpAxes) tech.set_techlevel((tech.techlevel() + kOldLevels - 1) / kOldLevels);
        }
    }
}
