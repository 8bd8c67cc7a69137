/*
 * Works out what the player can do first when something he wants is out of reach. Each function
 * tries its errands in a fixed order and returns the first that is possible now, with the
 * adviser's reason; an empty Detour means that nothing is in the way. findDetour() takes a
 * building or soldiers and hands on to the functions for experience, supplies and room. Where no
 * direct errand is left, passTime() and waitFor() fill the time.
 */
#include "uikit/Earning.h"

#include <algorithm>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/PropUse.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceMgr.h"
#include "model/city/UpgradeCost.h"
#include "model/guide/Mission.h"
#include "model/shop/Backpack.h"
#include "model/troops/Production.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopOrders.h"
#include "model/world/RebelFight.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "net/Routes.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/maps/WildLook.h"

namespace {

bool canFightRebels() {
    const auto isBand = [](const Ref<WildNode>& wild) {
        return !wild->getIsOccupied() && isWildBand(wild->getWildId());
    };
    const Ref<Troop> troop = getStrongestTroop();
    // The strongest troop alone is asked: if it has no hero or isn't at rest, a weaker one doesn't
    // take its place.
    return troop != nullptr && troop->getHeroId() != 0 && isAtRest(*troop) &&
           std::ranges::any_of(getMyCity()->getWildNodeArray(), isBand);
}

/// The fountain grants some wishes a day.
bool canWish() {
    return CityHelper::getBuildingByType(iTYPE_TOWN_PLAZA) != nullptr &&
           CoolingManager::sharedInstance()->getFreeWishCount() > 0;
}

/// So much grain or iron lies in his bag.
int64_t countInBag(RsType kind) {
    int64_t amount = 0;
    for (const Ref<Property>& held : Backpack::sharedInstance()->getMyAllProperty()) {
        const PropUse use{rowsOf<BaseProperty>().find(held->getId()), 1};
        // Leaves out things that no storage takes before front() is read below.
        if (use.prop == nullptr || !fitsIntoStorage(use)) continue;
        const auto [stored, gain] = getStoredGain(use).front();
        // The gain is that of a single piece, as the use above is for 1: three pieces of 500 grain
        // add 1500.
        if (stored == kind) amount += held->getCount() * gain;
    }
    return amount;
}

/// Whether there is wild land of a kind by his castle that his troop can take with ease: the last harvest is still
/// there.
bool canTake(int land) {
    const Ref<Troop> troop = getStrongestTroop();
    if (troop == nullptr || troop->getHeroId() == 0 || !canSetOut(*troop) || !WildHelper::canOccupyWild()) return false;
    return std::ranges::any_of(getMyCity()->getWildNodeArray(), [&](const Ref<WildNode>& wild) {
        return wild->getWildId() == land && !wild->getIsOccupied() && foresee(*troop, *wild).isGood();
    });
}

/// Until so much has come when each hour brings so much; 0 where nothing comes.
int64_t getSecondsTo(int64_t missing, int perHour) {
    // The division rounds down, and the added second makes up for it: 100 missing at 50 an hour
    // gives 7200 + 1 = 7201. As 0 stands both for nothing missing and for nothing coming, callers
    // must look at the missing amount as well.
    return missing > 0 && perHour > 0 ? missing * 3600 / perHour + 1 : 0;
}

Detour fetchSupplies(int64_t grain, int64_t iron) {
    const City& city = *getMyCity();
    const ResourceMgr& fields = *ResourceMgr::sharedInstance();
    // Both must be there already for the answer that nothing is in the way.
    if (grain <= city.getTotalGrain() && iron <= city.getTotalIron()) return {};
    // The bag comes last, when all that still lacks lies there.
    const int64_t noGrain = grain - city.getTotalGrain() - countInBag(RsType::Grain);
    // Below or at 0 the bag covers what is lacking. Of 1000 wanted with 600 stored, 300 in the bag
    // leave 100 to find, and 500 leave -100.
    const int64_t noIron = iron - city.getTotalIron() - countInBag(RsType::Iron);
    // Passes on the full amounts wanted, not merely what is lacking.
    if (noGrain <= 0 && noIron <= 0) return {Errand::UseSupplies, Text::GuideUseSupplies, 0, {grain, iron}};
    // One wish serves one kind, so it goes to the kind that lacks more.
    if (canWish())
        return noGrain > noIron ? Detour{Errand::WishForGrain, Text::GuideWishForGrain}
                                : Detour{Errand::WishForIron, Text::GuideWishForIron};
    if (noGrain > 0 && canTake(kWildFarm)) return {Errand::TakeFarm, Text::GuideTakeFarm};
    if (noIron > 0 && canTake(kWildMine)) return {Errand::TakeMine, Text::GuideTakeMine};
    const int64_t toGrain = getSecondsTo(noGrain, fields.getGrainGainPerHour());
    const int64_t toIron =
        getSecondsTo(noIron, fields.getIronProduceTotalPerHour() + fields.getIronWildProduceTotalPerHour());
    // Something is missing and yet the time is 0, so none of it comes in by the hour and no
    // waiting time can be named.
    if (noGrain > 0 && toGrain == 0) return passTime(Text::TroopsEatAll);
    // Both kinds are needed, so the slower one sets the time; a kind that isn't missing counts as
    // 0 there.
    return noIron > 0 && toIron == 0 ? passTime(Text::NotEnoughIron) : waitFor(std::max(toGrain, toIron));
}

/// Whether it can be fulfilled by a lord whose level keeps his town hall low.
bool canGoOn(const Mission& current) {
    const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(current.getId());
    // A finished mission counts as one to go on with; one without a row doesn't.
    if (mission == nullptr || current.getStatus() == MissionStatus::Finished) return mission != nullptr;
    const Route* route = findRoute(mission->getServiceKey(), mission->getEventKey());
    // Only upgrades can be held up by the lord's level here, so any other route passes.
    if (route == nullptr || route->message != "upgrade") return true;
    const Building* asked = CityHelper::getAskedBuilding(*mission);
    return asked != nullptr && findHindrance(*asked) == Text::None;
}

}  // namespace

Detour gainExperience() {
    // Missions bring the most of it, and victories.
    const Errand other = canFightRebels() ? Errand::FightRebels : Errand::DoDailyMissions;
    // The reason is set whatever the errand, so a caller never takes this for a free way.
    return {canGoOn(*Mission::getMissionPrimary()) ? Errand::DoMission : other, Text::LordLevelTooLow};
}

Detour earnSouls() {
    if (canWish()) return {Errand::WishForSouls, Text::GuideWishForSouls};
    return canFightRebels() ? Detour{Errand::FightRebels, Text::GuideFightForSouls} : passTime(Text::NotEnoughSouls);
}

Detour earnSupplies(bool isGrain) {
    const City& city = *getMyCity();
    // Asks for one more than he has, 501 for 500, so that fetchSupplies() can't answer at once
    // that nothing is in the way. The other kind is asked for as 0 and stays out of it.
    return isGrain ? fetchSupplies(city.getTotalGrain() + 1, 0) : fetchSupplies(0, city.getTotalIron() + 1);
}

Detour earnCoins() {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    if (cooling.levyIsFree()) return {Errand::Levy, Text::GuideLevyForCoins};
    // Without a band to fight, the time is that until the next levy, and waitFor() may still offer
    // a draw.
    return canFightRebels() ? Detour{Errand::FightRebels, Text::GuideFightForCoins}
                            : waitFor(cooling.getLevyCount().next.inSeconds());
}

Detour makeRoom() {
    const Building* house = CityHelper::getLowestBuilding(iTYPE_TOWN_HOUSE);
    // The lowest house may be held up itself, and then its own detour comes first. Without any
    // house the answer is to raise one.
    const Detour first = house != nullptr ? findDetour(*house) : Detour{};
    return first.reason != Text::None ? first : Detour{Errand::RaiseHouse, Text::GuideMakeRoom};
}

Detour findDetour(const Building& building) {
    const Text hindrance = findHindrance(building);
    if (hindrance == Text::LordLevelTooLow) return gainExperience();
    if (hindrance == Text::UpgradeTownHallFirst) {
        const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
        // The hall goes through the same steps, so what holds it up is named before the hall
        // itself. This relies on findHindrance() not giving UpgradeTownHallFirst for the hall,
        // which would lead back here without end.
        const Detour first = hall != nullptr ? findDetour(*hall) : Detour{};
        return first.reason != Text::None ? first : Detour{Errand::RaiseHall, Text::GuideHallFirst};
    }
    const std::optional<UpgradeCost> cost = getUpgradeCost(building);
    const Detour supplies = cost ? fetchSupplies(cost->grain, cost->iron) : Detour{};
    if (supplies.reason != Text::None) return supplies;
    // Supplies are there, so what may remain is a busy building queue; with no wait there the
    // detour is empty.
    return waitFor(QueueKind::Build);
}

Detour findDetour(const Soldier& soldier, int64_t count) {
    switch (getShortage(soldier, count)) {
        case Shortage::People:
            return makeRoom();
        case Shortage::Grain:
        case Shortage::Iron:
            // The cost of the whole count: 20 men at 30 grain each ask for 600.
            return fetchSupplies(count * soldier.getGrainCosts(), count * soldier.getIronCosts());
        default:
            return {};
    }
}

Detour passTime(Text reason, int64_t seconds) {
    const bool hasDraw = CityHelper::getBuildingByType(iTYPE_TOWN_PLAZA) != nullptr &&
                         CoolingManager::sharedInstance()->getFreeRewardCount() > 0;
    // With neither rebels nor a free draw the errand is None, for which getWay() gives no
    // callback, while the reason is still told.
    return {canFightRebels() ? Errand::FightRebels : hasDraw ? Errand::DrawPrizes : Errand::None, reason, seconds};
}

Detour waitFor(int64_t seconds) {
    // At least 1, because 0 seconds in a Detour means that time alone doesn't help.
    return passTime(Text::GuideUseTime, std::max<int64_t>(seconds, 1));
}

Detour waitFor(QueueKind kind) {
    const int64_t millis = CoolingManager::sharedInstance()->foresee(kind, 0).now;
    // Rounded up past the end of the wait: 2500 ms gives 3 s. No wait at all gives the empty
    // Detour.
    return millis > 0 ? waitFor(millis / 1000 + 1) : Detour{};
}
