#include "uikit/people/OwnSoldiers.h"

#include <algorithm>
#include <optional>

#include "base/Format.h"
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

/// For whom the player trains some; 0 for nobody.
int64_t& promised() {
    static int64_t& hero = ofSession<int64_t>();
    return hero;
}

Node* showWish(int64_t heroId) {
    const Ref<Hero> hero(HeroHelper::getHeroById(heroId));
    if (hero == nullptr || hero->getIsGroup() || !TroopHelper::hasPlaceForTroop()) return nullptr;
    const SoldierCounts guards = countGuards();
    const std::vector<Ref<Hero>> leaders = findLeaders(guards);
    const bool areThere = !guards.empty() && std::ranges::find(leaders, hero) != leaders.end();
    const std::optional<PropUse> hired = areThere ? std::nullopt : findHiredFor(*hero);
    const auto help = [=] {
        if (areThere) return void(follow(hero, guards));
        if (hired) return callFor(hero, *hired);
        promised() = heroId;
        openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP));
    };
    const int free = areThere ? countSoldiers(guards) : hired ? hired->count : 0;
    const std::string figure = getOwnLook(*hero).getLeader();
    return BMMessageBox::show(
        {.title = getHeroName(hero->getNewId()),
         .emblem = figure.c_str(),
         .text =
             hired ? formatStr(TranslateUI(Text::HeroWantsHired), hired->count) : TranslateUI(Text::HeroHasNoSoldiers),
         .button = free > 0 ? formatStr(TranslateUI(Text::GiveSoldiers), free) : TranslateUI(Text::TrainForHero),
         .ok = {getPopupLayer(), help}});
}

}  // namespace

void askForSoldiers(int variant) {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto isFree = [](const Ref<Hero>& hero) { return !hero->getIsGroup(); };
    const auto comer = std::ranges::find_if(
        heroes, [=](const Ref<Hero>& hero) { return hero->getNewId() == variant && isFree(hero); });
    if (comer == heroes.end()) return;
    // Soldiers without a hero have waited for him, and he is the only one.
    if (getTroopOf(**comer) != nullptr && std::ranges::count_if(heroes, isFree) == 1) return void(follow(*comer, {}));
    // The guide knows what the first two are for.
    const int mission = Mission::getMissionPrimary()->getId();
    if (mission == kFirstHero || mission == kSecondHero || getMyRole()->getLevel() > kLastGuidedLevel) return;
    announce(Rank::Letter, [id = (*comer)->getId()](Node& /*popup*/) { return showWish(id); });
}

Ref<Hero> findPromisedHero() {
    const Ref<Hero> hero(HeroHelper::getHeroById(promised()));
    return hero != nullptr && !hero->getIsGroup() && TroopHelper::hasPlaceForTroop() ? hero : nullptr;
}
