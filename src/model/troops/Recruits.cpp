#include "model/troops/Recruits.h"

#include <algorithm>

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

bool hasRecruits(const City& city) {
    const Troop* free = TroopHelper::getTroopUngrouped(&city);
    return free != nullptr && std::ranges::any_of(free->getTeamArray(), [](const Ref<Team>& team) {
               const SoldierKind kind{team->getSoldierType()};
               return team->getQuantity() > 0 && !kind.isSpy() && !kind.isWallDefend();
           });
}

}  // namespace

Ref<Troop> findTroopToFill() {
    const City* city = getMyCity();
    if (city == nullptr || !hasRecruits(*city)) return nullptr;
    const auto hasRoom = [city](const Ref<Troop>& troop) {
        const Hero* hero = HeroHelper::getHeroById(troop->getHeroId());
        return troop->getType() == TroopType::Formed && hero != nullptr && isAtRest(*troop) &&
               troop->getNodeId() == city->getNodeId() && getPopulationOfTroop(*troop) < getPopulationLed(*hero);
    };
    const auto found = std::ranges::find_if(city->getTroopArray(), hasRoom);
    return found != city->getTroopArray().end() ? *found : nullptr;
}
