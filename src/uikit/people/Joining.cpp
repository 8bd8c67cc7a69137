#include "uikit/people/Joining.h"

#include <algorithm>

#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Supply.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopPlan.h"
#include "net/Request.h"
#include "uikit/boxes/Toast.h"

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
