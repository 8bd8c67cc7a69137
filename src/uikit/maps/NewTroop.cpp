/*
 * Looks for the strongest troop that could set out from home: it tries the heroes in turn, gives
 * each as many of the men there as he can lead, and weighs the troop that would come of it.
 */
#include "uikit/maps/NewTroop.h"

#include "model/DataModel.h"
#include "model/battle/BattleValue.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopPlan.h"
#include "uikit/people/Guards.h"

Ref<Troop> findNewTroop() {
    if (!TroopHelper::hasPlaceForTroop()) return nullptr;
    const SoldierCounts men = countGuards();
    Ref<Troop> best;
    int64_t most = 0;
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) {
        const SoldierCounts led = hero->getIsGroup() ? SoldierCounts() : fitInto(getPopulationLed(*hero), men);
        if (led.empty()) continue;
        const Ref<Troop> troop = imagineTroop(*getMyCity(), {.heroId = hero->getId(), .soldiers = led});
        const int64_t worth = calcTroopBattleValue(*troop).getSum();
        // A tie keeps the earlier hero: of two troops worth 500 the first stays. As the search
        // starts from 0, a troop worth nothing isn't taken, and the result may be null even when
        // there is place.
        if (worth <= most) continue;
        most = worth;
        best = troop;
    }
    return best;
}

bool areStrongerAtHome(const Troop& troop) {
    const Ref<Troop> home = findNewTroop();
    return home != nullptr && calcTroopBattleValue(*home).getSum() > calcTroopBattleValue(troop).getSum();
}
