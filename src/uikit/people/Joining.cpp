#include "uikit/people/Joining.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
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
#include "uikit/people/Guards.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/people/Recruits.h"

namespace {

/// The troop with all who can join it.
struct Muster {
    TroopPlan plan;
    int recruits = 0;
};

Muster muster(const Troop& troop) {
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    if (hero == nullptr) return {};
    Muster all{{troop.getName(), hero->getId(), countByKind(troop)}};
    for (const auto& [type, count] : fitInto(getPopulationLed(*hero) - getPopulationOfTroop(troop), countGuards())) {
        all.plan.soldiers[type] += count;
        all.recruits += count;
    }
    return all;
}

void tellWhoLeads(const Troop& troop, int soldiers) {
    if (const Hero* hero = HeroHelper::getHeroById(troop.getHeroId()))
        showToast(formatStr(TranslateUI(Text::HeroLeadsNow), getHeroName(hero->getNewId()), soldiers));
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

/// Forms the troop anew.
void fill(const Ref<Troop>& troop, const TroopPlan& plan, const Callback<int>& answered) {
    const auto tell = [=, soldiers = countSoldiers(plan.soldiers)](int status) {
        if (status == iSUCCESS) tellWhoLeads(*troop, soldiers);
        answered(status);
    };
    reformTroop(Ref<City>(getMyCity()), troop, plan, {answered.owner(), tell});
}

}  // namespace

int countRecruits(const Troop& troop) {
    return muster(troop).recruits;
}

void takeRecruitsAlong(const Ref<Troop>& troop, const Callback<int>& answered) {
    const Muster all = muster(*troop);
    if (all.recruits > 0) fill(troop, all.plan, answered);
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
                          TroopPlan plan{troop->getName(), troop->getHeroId(), countByKind(*troop)};
                          plan.soldiers[gain.soldierType] += gain.soldiers;
                          fill(troop, plan, answered);
                      }});
}

void offerHired() {
    static int& offered = ofSession<int>();
    const Ref<Troop> troop = getStrongestTroop();
    if (troop == nullptr || !canSetOut(*troop)) return;
    const int hired = countHired(*troop);
    if (std::exchange(offered, hired) >= hired) return;
    const auto take = [] {
        const Ref<Troop> best = getStrongestTroop();
        if (const std::optional<PropUse> waiting = best != nullptr ? findHired(*best) : std::nullopt)
            useProps(*waiting, {getPopupLayer(), [](int status, const PropGain& gain) {
                                    if (status != iSUCCESS) return alertRespInfo(status);
                                    showRecruits(gain.soldierType, gain.soldiers);
                                    welcomeSoldiers(gain.soldierType, gain.soldiers);
                                }});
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
