/*
 * Lets the men whom a new star draws join that hero by themselves. awaitFollowers remembers one
 * hero for the session, and greetFollowers sends the men to him as soon as the bag holds enough of
 * them. Both steps may come in either order, so greetFollowers can be called again until it
 * succeeds.
 */
#include "uikit/people/Followers.h"

#include <algorithm>

#include "base/Lifetime.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/heroes/Followers.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/TroopPlan.h"
#include "uikit/people/Guards.h"
#include "uikit/people/Hired.h"

namespace {

/// Whom they look for; 0 for nobody.
int64_t& awaited() {
    static int64_t& hero = ofSession<int64_t>();
    return hero;
}

/// Whom the step to a star draws; 0 without one.
int countMenFor(const BaseHeroLevel* step) {
    return step != nullptr ? countMenForStar(step->getSoulCost()) : 0;
}

bool haveBeds(int count) {
    return getMyCity() != nullptr && getPopulationOf({{kMenForStar, count}}) <= CityHelper::getPopuAvailable();
}

}  // namespace

bool areFollowers(int prop, int count) {
    // Fewer of the same prop than kFewestMenForStar are an ordinary gift.
    return prop == kMenForStarProp && count >= kFewestMenForStar && drawFollowers(getMyRole()->getLevel());
}

int countFollowers(const Hero& hero) {
    const int count = countMenFor(getStarUpRow(hero.getNewId()));
    return drawFollowers(getMyRole()->getLevel()) && haveBeds(count) ? count : 0;
}

bool canFollow(const Hero& hero, int count) {
    // Compares addresses, so the hero must be the very object in the DataModel's array, not a
    // copy.
    return std::ranges::count(findLeaders({{kMenForStar, count}}), &hero, &Ref<Hero>::get) > 0;
}

void awaitFollowers(const Hero& hero) {
    awaited() = haveBeds(countMenFor(getUpgradeCfg(hero.getNewId()))) ? hero.getId() : 0;
    greetFollowers();
}

void greetFollowers() {
    const Ref<Hero> hero(HeroHelper::getHeroById(awaited()));
    const int comers = hero != nullptr ? countMenFor(getUpgradeCfg(hero->getNewId())) : 0;
    // The server may send them before it tells of the star, or after it.
    if (comers == 0 || Backpack::sharedInstance()->getPropertyCount(kMenForStarProp) < comers) return;
    // Cleared before the last check: if they find no room, they stay in the bag and nobody waits
    // any longer.
    awaited() = 0;
    // The star has announced them.
    if (haveBeds(comers) && canFollow(*hero, comers))
        callFor(hero, {rowsOf<BaseProperty>().find(kMenForStarProp), comers});
}
