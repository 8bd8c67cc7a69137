/*
 * Works out what a hero leaves behind and sends the request to dismiss him. dismissHero hands only
 * the hero's id to the change, so dismiss looks him up afresh, grants his remains, takes him out
 * and frees his equipment before it tells the listeners.
 */
#include "model/heroes/Dismissal.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/Change.h"
#include "model/Grant.h"
#include "model/Records.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Weapon.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kLegendary = 5;

void dismiss(int64_t heroId) {
    auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto found = std::ranges::find_if(heroes, [heroId](const auto& hero) { return hero->getId() == heroId; });
    // A new login may have told it already.
    if (found == heroes.end()) return;
    // Has to come before the erase, which makes found invalid.
    grant({getRemains((*found)->getNewId())});
    heroes.erase(found);
    for (const Ref<Weapon>& weapon : all<Weapon>(&DataModel::getWeaponArray)) {
        if (weapon->getHeroId() == heroId) weapon->setHeroId(0);
    }
    post("event_refresh_equipment");
    HeroHelper::heroesChanged();
}

}  // namespace

Reward getRemains(int newId) {
    const BaseHeroLevel* row = getUpgradeCfg(newId);
    if (row == nullptr) return {};
    // The tens digit decides: 1253 / 10 % 10 is 5 and leads to souls of his own, while 1243 gives
    // 4 and soul fragments.
    if (newId / 10 % 10 != kLegendary) return {RsType::Soul, row->getDismissSoul()};
    const BaseHero* kind = findHeroKind(newId);
    if (kind != nullptr) return {kind->getHeroSoulId(), row->getDismissHeroSoul()};
    LOG_ERROR("Nobody knows the soul of the hero %d", newId);
    return {};
}

void dismissHero(const Ref<Hero>& hero, const Callback<int>& answered) {
    requestChange("dismissalHero", {getMyRoleId(), hero->getId()}, answered,
                  [heroId = hero->getId()] { dismiss(heroId); });
}
