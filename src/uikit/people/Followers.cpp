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

}  // namespace

bool areFollowers(int prop, int count) {
    return prop == kMenForStarProp && count == kMenForStar && drawFollowers(getMyRole()->getLevel());
}

int countFollowers(const Hero& hero) {
    const Ref<BaseProperty> men = rowsOf<BaseProperty>().find(kMenForStarProp);
    if (men == nullptr || getMyCity() == nullptr || !drawFollowers(getMyRole()->getLevel())) return 0;
    const SoldierCounts comers{{toInt(men->getEffect()), kMenForStar}};
    const bool haveBeds = getPopulationOf(comers) <= CityHelper::getPopuAvailable();
    return haveBeds && std::ranges::count(findLeaders(comers), &hero, &Ref<Hero>::get) > 0 ? kMenForStar : 0;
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
