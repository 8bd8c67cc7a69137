/*
 * Keeps track of which troop each injured soldier came from and leads him back there once he is
 * up. noteInjured() stores entries; returnToTroops() moves the risen from them to the shared map
 * of those who wait for their troops, and starts a timer. At each tick look() goes through that
 * map and tries to bring the men home, until nobody is left waiting. Men whose troop is unknown or
 * gone are welcomed like new soldiers.
 */
#include "uikit/people/Comrades.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "base/SessionSingleton.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Recruits.h"
#include "model/troops/Relief.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/troops/TroopPlan.h"
#include "model/world/MarchHelper.h"
#include "uikit/people/Guards.h"
#include "uikit/people/NewSoldiers.h"

namespace {

struct Injured {
    int64_t troop;
    int soldierType;
    int count;
};

class Comrades final : public Object, public SessionSingleton<Comrades> {
public:
    void lieDown(const Injured& men) { m_vecInjured.push_back(men); }
    void getUp(int soldierType, int count);

private:
    void look();
    /// False as long as the troop is on its way.
    bool goBack(int64_t troopId, const SoldierCounts& men);

    /// Who came last lies last.
    std::vector<Injured> m_vecInjured;
};

// Welcomes them only if areAllLed() agrees; otherwise nothing happens here.
void welcomeBack(int soldierType, int count) {
    if (areAllLed()) welcomeSoldiers(soldierType, count);
}

void Comrades::getUp(int soldierType, int count) {
    constexpr float kLookSeconds = 0.25f;
    // From the newest entry to the oldest. With entries of 5 and then 3 men of this type, 6 risen
    // take all 3 of the last and 3 of the first, which keeps 2.
    for (auto men = m_vecInjured.rbegin(); men != m_vecInjured.rend() && count > 0; ++men) {
        if (men->soldierType != soldierType) continue;
        const int risen = std::min(men->count, count);
        // Adds to those who already wait for the same troop, so several recoveries go back
        // together.
        getWaitingForTroops()[men->troop][soldierType] += risen;
        men->count -= risen;
        count -= risen;
    }
    // Only after the loop, since erasing within it would spoil its iterators.
    std::erase_if(m_vecInjured, [](const Injured& men) { return men.count == 0; });
    // Whoever is left in `count` was in no entry, so there is no troop to wait for.
    welcomeBack(soldierType, count);
    timers().schedule({this, &Comrades::look}, {.every = kLookSeconds});
}

void Comrades::look() {
    // Without a city there is nowhere to return to; the timer goes on and the men keep waiting.
    if (getMyCity() == nullptr) return;
    std::map<int64_t, SoldierCounts>& waiting = getWaitingForTroops();
    // Ends as soon as somebody is joining; the other troops have their turn at a later tick.
    // erase() hands back the next entry, which keeps the iterator valid.
    for (auto troop = waiting.begin(); troop != waiting.end() && !isAnybodyJoining();)
        troop = goBack(troop->first, troop->second) ? waiting.erase(troop) : std::next(troop);
    if (waiting.empty()) timers().unschedule({this, &Comrades::look});
}

bool Comrades::goBack(int64_t troopId, const SoldierCounts& men) {
    const Ref<Troop> troop(TroopHelper::getTroopById(troopId));
    // The troop was dissolved while they lay there, so they are free soldiers now and the entry is
    // done with.
    if (troop == nullptr || troop->getType() != TroopType::Formed) {
        for (const auto& [type, count] : men) welcomeBack(type, count);
        return true;
    }
    if (!isAtRest(*troop) || MarchHelper::isNodeBattling(troop->getNodeId()) || Relief::isHandedOver(*troop))
        return false;
    // Some may have gone with somebody else meanwhile.
    const SoldierCounts comers = findComers(*troop, men);
    // Nobody is left to bring back, so the entry goes too.
    if (comers.empty()) return true;
    const Ref<Hero> hero(HeroHelper::getHeroById(troop->getHeroId()));
    if (hero != nullptr && TroopHelper::isTroopAtHome(*troop)) {
        follow(hero, comers, true);
    } else {
        // It stands where it has fought, or set out before the lord had a hero for it.
        reformTroop(Ref<City>(getMyCity()), troop, planWith(*troop, comers), {});
    }
    return true;
}

}  // namespace

void noteInjured(const Troop& troop, int soldierType, int count) {
    Comrades::createInstance()->lieDown({troop.getId(), soldierType, count});
}

void returnToTroops(int soldierType, int count) {
    Comrades::createInstance()->getUp(soldierType, count);
}
