#include "uikit/people/Joining.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/PropUse.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/Supply.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/shop/Backpack.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopPlan.h"
#include "model/world/RebelFight.h"
#include "net/Request.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/News.h"
#include "uikit/people/Recruits.h"

namespace {

/// The troop with all who can join it.
struct Muster {
    TroopPlan plan;
    /// Null where nobody could lead them.
    const Hero* hero = nullptr;
    int recruits = 0;
};

Muster muster(const Troop& troop) {
    const Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    if (hero == nullptr || home == nullptr) return {};
    Muster all{{troop.getName(), hero->getId(), countByKind(troop)}, hero};
    int64_t room = getPopulationLed(*hero) - getPopulationOfTroop(troop);
    for (const Ref<Team>& team : home->getTeamArray()) {
        const Soldier* soldier = rowsOf<Soldier>().find(team->getSoldierType());
        const bool isFighter = SoldierKind{team->getSoldierType()}.isFighter();
        if (!isFighter || soldier == nullptr || soldier->getPopulation() <= 0) continue;
        const int count = toInt(std::min<int64_t>(team->getQuantity(), room / soldier->getPopulation()));
        all.plan.soldiers[team->getSoldierType()] += count;
        room -= int64_t{count} * soldier->getPopulation();
        all.recruits += count;
    }
    return all;
}

void tellWhoFollows(const Hero& hero, int recruits, int soldiers) {
    const BaseHero* kind = findHeroKind(hero.getNewId());
    const std::string name = kind != nullptr ? kind->getName() : "";
    showToast(formatStr(TranslateUI(Text::RecruitsFollow), recruits) + "\n" +
              formatStr(TranslateUI(Text::HeroLeadsNow), name, soldiers));
}

/// What the troop's hero can still lead; 0 where nobody can join it now.
int64_t getRoom(const Troop& troop) {
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    return hero != nullptr && canSetOut(troop) ? getPopulationLed(*hero) - getPopulationOfTroop(troop) : 0;
}

int countFitting(int soldierType, int64_t room) {
    const Soldier* soldier = rowsOf<Soldier>().find(soldierType);
    return soldier != nullptr && soldier->getPopulation() > 0 ? toInt(room / soldier->getPopulation()) : 0;
}

/// The first ones in the bag for whom there is room. Nothing without any.
std::optional<PropUse> findHired(const Troop& troop) {
    const int64_t room = std::min(getRoom(troop), CityHelper::getPopuAvailable());
    for (const Ref<Property>& held : Backpack::sharedInstance()->getMyAllProperty()) {
        const Ref<BaseProperty> prop = rowsOf<BaseProperty>().find(held->getId());
        if (prop == nullptr || prop->getType() != kSoldierProp) continue;
        const int count = std::min(held->getCount(), countFitting(toInt(prop->getEffect()), room));
        if (count > 0) return PropUse{prop, count};
    }
    return std::nullopt;
}

void join(const Ref<Troop>& troop, int soldierType, int count, const Callback<int>& answered) {
    TroopPlan plan{troop->getName(), troop->getHeroId(), countByKind(*troop)};
    plan.soldiers[soldierType] += count;
    const auto tell = [=, soldiers = countSoldiers(plan.soldiers)](int status) {
        const Hero* hero = HeroHelper::getHeroById(troop->getHeroId());
        if (status == iSUCCESS && hero != nullptr) tellWhoFollows(*hero, count, soldiers);
        answered(status);
    };
    reformTroop(Ref<City>(getMyCity()), troop, plan, {answered.owner(), tell});
}

Callback<int> tellRefusal() {
    return {getPopupLayer(), [](int status) {
                if (status != iSUCCESS) alertRespInfo(status);
            }};
}

}  // namespace

int countRecruits(const Troop& troop) {
    return muster(troop).recruits;
}

void takeRecruitsAlong(const Ref<Troop>& troop, const Callback<int>& answered) {
    const Muster all = muster(*troop);
    if (all.recruits <= 0) return;
    const auto tell = [=, hero = Ref<const Hero>(all.hero)](int status) {
        if (status == iSUCCESS) tellWhoFollows(*hero, all.recruits, countSoldiers(all.plan.soldiers));
        answered(status);
    };
    reformTroop(Ref<City>(getMyCity()), troop, all.plan, {answered.owner(), tell});
}

int countHired(const Troop& troop) {
    const std::optional<PropUse> hired = findHired(troop);
    return hired ? hired->count : 0;
}

void takeHiredAlong(const Ref<Troop>& troop, const Callback<int>& answered) {
    const std::optional<PropUse> hired = findHired(*troop);
    if (!hired) return;
    useProps(*hired, {answered.owner(), [troop, answered](int status, const PropGain& gain) {
                          if (status != iSUCCESS) return void(answered(status));
                          showRecruits(gain.soldierType, gain.soldiers);
                          join(troop, gain.soldierType, gain.soldiers, answered);
                      }});
}

bool joinAtOnce(int soldierType, int count) {
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        if (troop->getType() != TroopType::Formed || countFitting(soldierType, getRoom(*troop)) < count) continue;
        join(troop, soldierType, count, tellRefusal());
        return true;
    }
    return false;
}

void offerHired() {
    static int& offered = ofSession<int>();
    const Ref<Troop> troop = getStrongestTroop();
    if (troop == nullptr || !canSetOut(*troop)) return;
    const int hired = countHired(*troop);
    if (std::exchange(offered, hired) >= hired) return;
    const auto take = [] {
        if (const Ref<Troop> best = getStrongestTroop()) takeHiredAlong(best, tellRefusal());
    };
    const auto wait = [] {
        const Ref<Troop> best = getStrongestTroop();
        return best != nullptr && countHired(*best) > 0;
    };
    showNews({.text = formatStr(TranslateUI(Text::HiredWait), hired),
              .sign = "emblem/helmet.png",
              .open = take,
              .waits = wait});
}
