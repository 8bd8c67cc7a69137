/*
 * Decides which soldiers without a leader join a troop, and has them join it. countGuards counts
 * the fighters in the player's city whom nobody leads, and findRecruits and findComers cut them
 * down to what a hero can still lead. withRecruits only imagines the larger troop, while
 * callRecruits hands it to reformTroop; both use the plan that planWith makes. The troops kept as
 * chosen and the soldiers who wait for a troop are shared state of the session, which these
 * functions read anew each time.
 */
#include "model/troops/Recruits.h"

#include <algorithm>
#include <limits>
#include <set>

#include "base/Lifetime.h"
#include "base/Search.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Supply.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Relief.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/troops/TroopPlan.h"

namespace {

/// What one of those who could follow somebody needs at least. Without any, no troop has room.
int64_t getLeastRoom(const City& city) {
    // The largest number stands for nobody, so that the comparison in hasRoom fails. With kinds
    // that need 2 and 3 the result is 2, and a hero who can lead only 1 more has no room. Each
    // kind counts as at least 1, or else a full troop would still have room for one that needs
    // nothing.
    int64_t least = std::numeric_limits<int64_t>::max();
    const Troop* free = TroopHelper::getTroopUngrouped(&city);
    if (free == nullptr) return least;
    for (const Ref<Team>& team : free->getTeamArray()) {
        const Soldier* soldier = rowsOf<Soldier>().find(team->getSoldierType());
        if (team->getQuantity() > 0 && SoldierKind{team->getSoldierType()}.isFighter() && soldier != nullptr)
            least = std::min<int64_t>(least, std::max<int>(soldier->getPopulation(), 1));
    }
    return least;
}

/// Troops that stay as they are.
std::set<int64_t>& getKept() {
    static std::set<int64_t>& kept = ofSession<std::set<int64_t>>();
    return kept;
}

/// More men than the troop has are one of their own as soon as a hero who is free leads them.
bool areOwnTroop(const SoldierCounts& guards, const Troop& troop) {
    // All three must hold: with 300 guards, a troop of 200, a place for another troop and a free
    // hero, nobody joins. 300 guards and a troop of 300 do not count as more.
    return countSoldiers(guards) > countSoldiers(troop) && TroopHelper::hasPlaceForTroop() &&
           std::ranges::any_of(DataModel::sharedInstance()->getHeroArray(),
                               [](const Ref<Hero>& hero) { return !hero->getIsGroup(); });
}

/// Those who join it as soon as it is back.
SoldierCounts findReturning(const Troop& troop) {
    const auto waiting = getWaitingForTroops().find(troop.getId());
    // Only a marching troop has somebody waiting for it here; at rest it gets nobody by this way,
    // even with an entry in the map.
    if (waiting == getWaitingForTroops().end() || troop.getStatus() != TroopStatus::Marching) return {};
    return findComers(troop, waiting->second);
}

bool isAtHome(const Troop& troop) {
    const City* city = getMyCity();
    return city != nullptr && isAtRest(troop) && troop.getNodeId() == city->getNodeId();
}

/// Whether its hero could lead more of those who follow nobody yet.
bool hasRoom(const Troop& troop) {
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    // The troop must be a formed one with a hero, and not all spies. getMyCity is dereferenced, so
    // the city must be there before this is called.
    return hero != nullptr && troop.getType() == TroopType::Formed && !TroopHelper::isTroopAllSpy(troop) &&
           getPopulationLed(*hero) - getPopulationOfTroop(troop) >= getLeastRoom(*getMyCity());
}

/// The men at home belong to the strongest hero there who can lead more: nobody counts them twice.
bool isSomebodyStrongerThere(const Troop& troop) {
    const auto getStrength = [](const Troop& one) {
        const Hero* hero = HeroHelper::getHeroById(one.getHeroId());
        return hero != nullptr ? hero->getActtack() + hero->getDefe() : 0;
    };
    return std::ranges::any_of(getMyCity()->getTroopArray(), [&](const Ref<Troop>& other) {
        // isAtHome comes first because it also excludes a missing city. The comparison is strict,
        // so the troop itself, which may be in this list, doesn't count as stronger.
        return isAtHome(*other) && hasRoom(*other) && getStrength(*other) > getStrength(troop);
    });
}

/// Those who would join it at home.
SoldierCounts findRecruits(const Troop& troop, bool robs = false) {
    // Those whom he trains against the riders hold the gate, and nobody joins twice.
    if (isMissionOpen(kStopRiders) || getKept().contains(troop.getId()) ||
        TroopHelper::getTroopById(troop.getId()) != &troop || !hasRoom(troop))
        return {};
    // An imagined troop from withRecruits has the id of the real one but is another object. The
    // comparison of addresses above turns it away, so that it gets no recruits a second time.
    SoldierCounts guards = countGuards();
    // Siege engines go before the numbers are compared, so they don't help to make the guards a
    // troop of their own either.
    if (robs) std::erase_if(guards, [](const auto& kind) { return SoldierKind{kind.first}.isSiege(); });
    if (areOwnTroop(guards, troop) || isSomebodyStrongerThere(troop)) return {};
    // hasRoom has already found this hero, so he can't be null here.
    const Hero& hero = *HeroHelper::getHeroById(troop.getHeroId());
    return fitInto(getPopulationLed(hero) - getPopulationOfTroop(troop), guards);
}

}  // namespace

SoldierCounts countGuards() {
    const Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    SoldierCounts guards = home != nullptr ? countByKind(*home) : SoldierCounts();
    std::erase_if(guards, [](const auto& kind) { return kind.second <= 0 || !SoldierKind{kind.first}.isFighter(); });
    return guards;
}

SoldierCounts findComers(const Troop& troop, SoldierCounts men) {
    SoldierCounts guards = countGuards();
    // The men are a copy, so the caller's counts stay as they are. If 50 wait but only 30 are at
    // home, 30 remain; a kind that is missing at home is created as 0 by the lookup and brings
    // nobody.
    for (auto& [type, count] : men) count = std::min(count, guards[type]);
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    const int64_t room =
        hero != nullptr ? getPopulationLed(*hero) - getPopulationOfTroop(troop) : std::numeric_limits<int64_t>::max();
    return fitInto(room, men);
}

std::map<int64_t, SoldierCounts>& getWaitingForTroops() {
    static auto& waiting = ofSession<std::map<int64_t, SoldierCounts>>();
    return waiting;
}

// Recruits at home come first, and only without any does it look for those who wait for a marching
// troop. The passed troop is never changed: the result is either that same object or an imagined
// one with the soldiers added.
Ref<const Troop> withRecruits(const Troop& troop, bool isNearlyHome) {
    SoldierCounts recruits = isNearlyHome || isAtHome(troop) ? findRecruits(troop) : SoldierCounts();
    if (recruits.empty()) recruits = findReturning(troop);
    if (recruits.empty()) return Ref<const Troop>(&troop);
    const Ref<Troop> all = imagineTroop(*getMyCity(), planWith(troop, recruits));
    // The imagined troop takes over the identity and the status of the real one, so that lookups
    // by id treat it as that troop. The population has to be counted anew, as it now includes the
    // recruits.
    all->setId(troop.getId());
    all->setName(troop.getName());
    all->setStatus(troop.getStatus());
    all->setInitStatus(troop.getInitStatus());
    all->setPopulation(toInt(getPopulationOfTroop(*all)));
    return all;
}

TroopPlan planWith(const Troop& troop, const SoldierCounts& recruits) {
    TroopPlan plan{troop.getName(), troop.getHeroId(), countByKind(troop)};
    // 100 of a kind and 40 recruits of it make 140. A kind that the troop didn't have yet starts
    // from 0.
    for (const auto& [type, count] : recruits) plan.soldiers[type] += count;
    return plan;
}

void callRecruits(const Troop& troop, bool robs, const Callback<int>& answered) {
    const SoldierCounts recruits = isAtHome(troop) ? findRecruits(troop, robs) : SoldierCounts();
    // With nobody to join there is nothing to change, and the caller hears of success at once.
    if (recruits.empty()) return void(answered(iSUCCESS));
    // findRecruits has made sure that the troop registered under this id is the one passed in, so
    // this lookup gets the same object without const.
    reformTroop(Ref<City>(getMyCity()), Ref<Troop>(TroopHelper::getTroopById(troop.getId())), planWith(troop, recruits),
                answered);
}

void keepAsChosen(const Troop& troop, bool isKept) {
    isKept ? void(getKept().insert(troop.getId())) : void(getKept().erase(troop.getId()));
}

bool isAnyKeptAsChosen() {
    // The set may still hold ids of troops that are gone. They don't count.
    return std::ranges::any_of(getKept(), [](int64_t troop) { return TroopHelper::getTroopById(troop) != nullptr; });
}

bool canTakeMore(const Troop& troop) {
    // The order matters: isAtHome checks the city that hasRoom then dereferences.
    return isAtHome(troop) && hasRoom(troop);
}

Ref<Troop> findTroopToFill() {
    const City* city = getMyCity();
    // Takes the first in the order of the city's troops, not the one with the strongest hero.
    return city != nullptr ? Ref<Troop>(findFirst(city->getTroopArray(), canTakeMore)) : nullptr;
}

Ref<Troop> findTroopWithoutHero() {
    const City* city = getMyCity();
    if (city == nullptr) return nullptr;
    // A troop that Relief has handed over also has hero id 0 for a while. It is left out so that
    // nobody else gets it before its own hero returns.
    return Ref<Troop>(findFirst(city->getTroopArray(), [city](const Troop& troop) {
        return troop.getType() == TroopType::Formed && troop.getHeroId() == 0 && isAtRest(troop) &&
               troop.getNodeId() == city->getNodeId() && !TroopHelper::isTroopAllSpy(troop) &&
               !Relief::isHandedOver(troop);
    }));
}
