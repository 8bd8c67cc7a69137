/*
 * Lets a hero who has just come ask for soldiers, and remembers him as the one who gets the next.
 * askForSoldiers stores his id and announces the box that showWish builds; findPromisedHero gives
 * him back later. Both look him up again by that id, since he may have a troop by then.
 */
#include "uikit/people/OwnSoldiers.h"

#include <algorithm>

#include "base/Lifetime.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/troops/TroopHelper.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/Guards.h"
#include "uikit/people/Hired.h"
#include "uikit/people/Livery.h"

namespace {

/// Who gets the next ones; 0 for nobody.
int64_t& promised() {
    // Bound once, so all callers read and change the same value, and assigning to promised()
    // stores the hero.
    static int64_t& hero = ofSession<int64_t>();
    return hero;
}

// Null means that there is nothing to ask for: he is gone or leads a troop, there is no place for
// one more, or men whom he can lead are at home or for hire.
Node* showWish(int64_t heroId) {
    const Ref<Hero> hero(HeroHelper::getHeroById(heroId));
    if (hero == nullptr || hero->getIsGroup() || !TroopHelper::hasPlaceForTroop()) return nullptr;
    const SoldierCounts guards = countGuards();
    const std::vector<Ref<Hero>> leaders = findLeaders(guards);
    const bool areThere = !guards.empty() && std::ranges::find(leaders, hero) != leaders.end();
    if (areThere || findHiredFor(*hero)) return nullptr;
    const auto train = [] { openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)); };
    const std::string figure = getOwnLook(*hero).getLeader();
    return BMMessageBox::show({.title = getHeroName(hero->getNewId()),
                               .emblem = figure.c_str(),
                               .text = TranslateUI(Text::HeroHasNoSoldiers),
                               .button = TranslateUI(Text::TrainForHero),
                               .ok = {getPopupLayer(), train}});
}

}  // namespace

void askForSoldiers(int variant) {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto isFree = [](const Ref<Hero>& hero) { return !hero->getIsGroup(); };
    // Of several heroes of this variant the first who is free counts.
    const auto comer = std::ranges::find_if(
        heroes, [=](const Ref<Hero>& hero) { return hero->getNewId() == variant && isFree(hero); });
    if (comer == heroes.end()) return;
    // Soldiers without a hero have waited for him, and he is the only one.
    if (getTroopOf(**comer) != nullptr && std::ranges::count_if(heroes, isFree) == 1) return void(follow(*comer, {}));
    // The guide knows what the first two are for.
    const int mission = Mission::getMissionPrimary()->getId();
    // These return before the promise is made, so an older one stays as it is. At kLastGuidedLevel
    // itself he still asks.
    if (mission == kFirstHero || mission == kSecondHero || getMyRole()->getLevel() > kLastGuidedLevel) return;
    promised() = (*comer)->getId();
    // Then all men who can be trained are for the gate first, and his afterwards.
    if (mission == kStopRiders) return;
    // Keeps the id and not the hero, so that showWish judges him as he is when it runs.
    announce(Rank::Letter, [id = (*comer)->getId()](Node& /*popup*/) { return showWish(id); });
}

// The promise isn't used up by asking: it holds until askForSoldiers names another, and the same
// hero can be found again once there is a place for his troop.
Ref<Hero> findPromisedHero() {
    const Ref<Hero> hero(HeroHelper::getHeroById(promised()));
    return hero != nullptr && !hero->getIsGroup() && TroopHelper::hasPlaceForTroop() ? hero : nullptr;
}
