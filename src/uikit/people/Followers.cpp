#include "uikit/people/Followers.h"

#include <algorithm>

#include "base/Lifetime.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/heroes/Followers.h"
#include "model/heroes/HeroHelper.h"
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

/// Whom one star draws.
SoldierCounts getComers() {
    const Ref<BaseProperty> men = rowsOf<BaseProperty>().find(kMenForStarProp);
    return men != nullptr ? SoldierCounts{{toInt(men->getEffect()), kMenForStar}} : SoldierCounts();
}

}  // namespace

bool areFollowers(int prop, int count) {
    return prop == kMenForStarProp && count == kMenForStar && drawFollowers(getMyRole()->getLevel());
}

bool haveFollowersBeds() {
    return getMyCity() != nullptr && getPopulationOf(getComers()) <= CityHelper::getPopuAvailable();
}

int countFollowers(const Hero& hero) {
    const SoldierCounts comers = getComers();
    if (comers.empty() || !drawFollowers(getMyRole()->getLevel()) || !haveFollowersBeds()) return 0;
    return std::ranges::count(findLeaders(comers), &hero, &Ref<Hero>::get) > 0 ? kMenForStar : 0;
}

void awaitFollowers(const Hero& hero) {
    awaited() = hero.getId();
    greetFollowers();
}

void greetFollowers() {
    const Ref<Hero> hero(HeroHelper::getHeroById(awaited()));
    // The server may send them before it tells of the star, or after it.
    if (hero == nullptr || Backpack::sharedInstance()->getPropertyCount(kMenForStarProp) < kMenForStar) return;
    awaited() = 0;
    // The star has announced them.
    if (countFollowers(*hero) > 0) callFor(hero, {rowsOf<BaseProperty>().find(kMenForStarProp), kMenForStar}, true);
}
