/*
 * Fills a troop up with soldiers from the ungrouped troop in the player's city. It works out how
 * much population the hero can still lead, takes from team after team while room is left, and
 * hands the plan to reformTroop(); a toast tells of success before the caller gets the answer.
 */
#include "guide/Recruiting.h"

#include <algorithm>

#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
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

void takeRecruitsAlong(const Ref<Troop>& troop, const Callback<int>& answered) {
    const Ref<City> city(getMyCity());
    const Hero* hero = HeroHelper::getHeroById(troop->getHeroId());
    const Troop* home = TroopHelper::getTroopUngrouped(city.get());
    if (hero == nullptr || home == nullptr) return;
    TroopPlan plan{.name = troop->getName(), .heroId = hero->getId()};
    // The plan holds the whole troop and not just the newcomers, so those who serve already go in
    // first. Adding up keeps two teams of one type from replacing each other.
    for (const Ref<Team>& team : troop->getTeamArray()) plan.soldiers[team->getSoldierType()] += team->getQuantity();
    int64_t room = getPopulationLed(*hero) - getPopulationOfTroop(*troop);
    int recruits = 0;
    for (const Ref<Team>& team : home->getTeamArray()) {
        const SoldierKind kind{team->getSoldierType()};
        const Soldier* soldier = rowsOf<Soldier>().find(team->getSoldierType());
        if (kind.isSpy() || kind.isWallDefend() || soldier == nullptr || soldier->getPopulation() <= 0) continue;
        // Room is population, not heads: with 100 left and 30 soldiers who count 4 each, 25 come
        // and no room remains. The test above keeps this from dividing by zero.
        const int count = toInt(std::min<int64_t>(team->getQuantity(), room / soldier->getPopulation()));
        plan.soldiers[team->getSoldierType()] += count;
        room -= int64_t{count} * soldier->getPopulation();
        recruits += count;
    }
    if (recruits <= 0) return;
    reformTroop(city, troop, plan, {answered.owner(), [=](int status) {
                                        if (status == iSUCCESS)
                                            showToast(formatStr(TranslateUI(Text::RecruitsFollow), recruits));
                                        answered(status);
                                    }});
}
