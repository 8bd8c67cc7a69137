#include "model/troops/Recruits.h"

#include <algorithm>
#include <limits>

#include "base/Search.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Supply.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"

namespace {

/// What one of those who could follow somebody needs at least. Without any, no troop has room.
int64_t getLeastRoom(const City& city) {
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

}  // namespace

bool canTakeMore(const Troop& troop) {
    const City* city = getMyCity();
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    return city != nullptr && hero != nullptr && troop.getType() == TroopType::Formed && isAtRest(troop) &&
           troop.getNodeId() == city->getNodeId() &&
           getPopulationLed(*hero) - getPopulationOfTroop(troop) >= getLeastRoom(*city);
}

Ref<Troop> findTroopToFill() {
    const City* city = getMyCity();
    return city != nullptr ? Ref<Troop>(findFirst(city->getTroopArray(), canTakeMore)) : nullptr;
}

Ref<Troop> findTroopWithoutHero() {
    const City* city = getMyCity();
    if (city == nullptr) return nullptr;
    return Ref<Troop>(findFirst(city->getTroopArray(), [city](const Troop& troop) {
        return troop.getType() == TroopType::Formed && troop.getHeroId() == 0 && isAtRest(troop) &&
               troop.getNodeId() == city->getNodeId() && !TroopHelper::isTroopAllSpy(troop);
    }));
}
