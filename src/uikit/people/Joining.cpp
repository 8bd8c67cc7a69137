#include "uikit/people/Joining.h"

#include <algorithm>

#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseSkill.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Supply.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopPlan.h"
#include "net/Request.h"
#include "uikit/boxes/Toast.h"

namespace {

/// Riders among those at home want somebody who knows horses, and can lead more than this population. Null when nobody
/// of that kind is free.
const Hero* findCaptainOfRiders(const Troop& home, int64_t population) {
    constexpr int kCavalry = 3;
    const auto rides = [](const Ref<Team>& team) {
        return team->getQuantity() > 0 && SoldierKind{team->getSoldierType()}.soldierClass() == kCavalry;
    };
    if (std::ranges::none_of(home.getTeamArray(), rides)) return nullptr;
    const auto canLead = [population](const Ref<Hero>& hero) {
        const BaseSkill* skill = rowsOf<BaseSkill>().find(getSkill(*hero, 1).id);
        return !hero->getIsGroup() && skill != nullptr && skill->getEffectType() / 100 == kCavalry &&
               getPopulationLed(*hero) > population;
    };
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto found = std::ranges::find_if(heroes, canLead);
    return found != heroes.end() ? found->get() : nullptr;
}

/// The troop with all who can join it.
struct Muster {
    TroopPlan plan;
    /// Null where nobody could lead them.
    const Hero* hero = nullptr;
    bool hasCaptain = false;
    int recruits = 0;
};

Muster muster(const Troop& troop) {
    const Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    const int64_t population = getPopulationOfTroop(troop);
    const Hero* captain = home != nullptr ? findCaptainOfRiders(*home, population) : nullptr;
    const Hero* hero = captain != nullptr ? captain : HeroHelper::getHeroById(troop.getHeroId());
    if (hero == nullptr || home == nullptr) return {};
    Muster all{{troop.getName(), hero->getId(), countByKind(troop)}, hero, captain != nullptr};
    int64_t room = getPopulationLed(*hero) - population;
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

/// The riders' captain is new to the troop, or it has its hero as before.
void tellWhoFollows(const Hero& hero, bool isCaptain, int recruits, int soldiers) {
    const BaseHero* kind = findHeroKind(hero.getNewId());
    const std::string name = kind != nullptr ? kind->getName() : "";
    showToast((isCaptain ? formatStr(TranslateUI(Text::LeadsRiders), name)
                         : formatStr(TranslateUI(Text::RecruitsFollow), recruits)) +
              "\n" + formatStr(TranslateUI(Text::HeroLeadsNow), name, soldiers));
}

}  // namespace

int countRecruits(const Troop& troop) {
    return muster(troop).recruits;
}

void takeRecruitsAlong(const Ref<Troop>& troop, const Callback<int>& answered) {
    const Muster all = muster(*troop);
    if (all.recruits <= 0) return;
    const auto tell = [=, hero = Ref<const Hero>(all.hero)](int status) {
        if (status == iSUCCESS) tellWhoFollows(*hero, all.hasCaptain, all.recruits, countSoldiers(all.plan.soldiers));
        answered(status);
    };
    reformTroop(Ref<City>(getMyCity()), troop, all.plan, {answered.owner(), tell});
}
