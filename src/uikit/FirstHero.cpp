/*
 * Picks the hero whose page opens first and tells whether some hero can gain a star, reading the
 * hero array, the player's soul count and the current main-line mission. Both entry points share
 * one soul test, so they agree on who is ready. getFirstHero tries the star, then the skill, then
 * a general choice; a case that yields nobody falls through to the next.
 */
#include "uikit/FirstHero.h"

#include <algorithm>
#include <ranges>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/world/RebelFight.h"
#include "net/Routes.h"
#include "uikit/SortOrders.h"

namespace {

bool hasSoulsFor(const Ref<Hero>& hero) {
    // A hero at the top has no next row, so none is looked up.
    const BaseHeroLevel* step = isTopHero(hero->getNewId()) ? nullptr : getStarUpRow(hero->getNewId());
    return step != nullptr && getMyRole()->getSoulCount() >= step->getSoulCost();
}

/// Whether the main line asks for what this message does.
bool isAsked(std::string_view message) {
    const int id = Mission::getMissionPrimary()->getId();
    const Ref<MissionPrimaryCfg> mission = isMissionOpen(id) ? rowsOf<MissionPrimaryCfg>().find(id) : nullptr;
    const Route* route = mission != nullptr ? findRoute(mission->getServiceKey(), mission->getEventKey()) : nullptr;
    return route != nullptr && route->message == message;
}

/// Null for nobody.
Ref<Hero> getLeaderOfStrongest() {
    const Ref<Troop> troop = getStrongestTroop();
    return Ref<Hero>(troop != nullptr ? HeroHelper::getHeroById(troop->getHeroId()) : nullptr);
}

}  // namespace

bool canRaiseStar() {
    return std::ranges::any_of(DataModel::sharedInstance()->getHeroArray(), hasSoulsFor);
}

Ref<Hero> getFirstHero() {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    auto ready = heroes | std::views::filter(hasSoulsFor);
    // min_element of an empty range gives its end, which mustn't be dereferenced; hence the test
    // before it.
    if (isAsked("upgradeHero") && !ready.empty()) return *std::ranges::min_element(ready, strongerLess);
    // Whoever fights has the most of a skill.
    const Ref<Hero> leader = isAsked("upgradeLevel") ? getLeaderOfStrongest() : nullptr;
    if (leader != nullptr) return leader;
    // Whoever has just come has the most to learn.
    const auto isYounger = [](const Ref<Hero>& one, const Ref<Hero>& other) {
        // The negated id breaks ties in favour of the higher one: at level 1, ids 7 and 9 give (1,
        // -9) < (1, -7), so 9 wins.
        return std::pair(one->getLevel(), -one->getId()) < std::pair(other->getLevel(), -other->getId());
    };
    const auto first = isMissionOpen(kTrainFirstHero) ? std::ranges::min_element(heroes, isYounger)
                                                      : std::ranges::min_element(heroes, strongerLess);
    return first != heroes.end() ? *first : nullptr;
}
