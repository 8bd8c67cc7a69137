/*
 * Finds heroes for soldiers whom nobody leads, and sends the soldiers to them. getTroopOf settles
 * which troop is a hero's; findLeaders, follow and giveWaitingTroop build on it. follow asks the
 * server for a new or a changed troop, and the answer is told as a march past or a toast. While it
 * waits, a flag kept for the session makes isAnybodyJoining true.
 */
#include "uikit/people/Guards.h"

#include <algorithm>
#include <functional>

#include "base/Format.h"
#include "base/Search.h"
#include "base/SessionSingleton.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopPlan.h"
#include "model/world/RebelFight.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BuildingStage.h"
#include "uikit/SortOrders.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Moment.h"
#include "uikit/moments/RidersScene.h"
#include "uikit/people/Livery.h"
#include "uikit/people/Recruits.h"
#include "uikit/people/SoldierLooks.h"

namespace {

constexpr int kCavalry = 3;

/// Hears of those who join, whatever the player has turned to.
class Joiners final : public Object, public SessionSingleton<Joiners> {
public:
    bool m_bAreMoving = false;
};

/// Into his troop, or as his first one.
void tellWhoJoins(const Hero& hero, const SoldierCounts& comers, bool isFirst) {
    const int count = countSoldiers(comers);
    const std::string name = getHeroName(hero.getNewId());
    // Riders have been seen as they came, and a grown lord has seen many set out.
    if (isFirst && areAllLed() && getMainClass(comers) != kCavalry)
        return showMarchPast({.thing = Sprite::create(getOwnLook(hero).getLeader()),
                              .text = formatStr(TranslateUI(Text::HeroLeadsNow), name, count),
                              .sound = &AudioMgr::musicTroopReady},
                             comers);
    // Nothing is said when nobody comes.
    if (count > 0) showToast(describeJoining(count, name));
}

}  // namespace

bool areAllLed() {
    return getMyRole()->getLevel() <= kLastGuidedLevel;
}

// Adds up the kinds of each class first, so 30 and 30 riders of two kinds outweigh 40 men of one
// kind on foot. When classes are equal the lower number wins; without soldiers it is 0.
int getMainClass(const SoldierCounts& soldiers) {
    std::map<int, int> classes;
    for (const auto& [type, count] : soldiers) classes[SoldierKind{type}.soldierClass()] += count;
    const auto most = std::ranges::max_element(classes, {}, [](const auto& one) { return one.second; });
    return most != classes.end() ? most->first : 0;
}

std::string getMarchScene(const SoldierCounts& soldiers) {
    /// More don't fit on the road.
    constexpr int kMost = 24;
    // They are shown as what most of them are.
    const auto most = std::ranges::max_element(soldiers, {}, [](const auto& kind) { return kind.second; });
    // Takes the hundreds and tens of the largest single kind, so 1230 gives 23. With 40 men, hall
    // level 5 and house 2 the picture is recruits_2324052.png, before the season is applied.
    const int kind = most != soldiers.end() ? most->first % 1000 / 10 : 0;
    return inSeason(formatStr("guide/recruits_%d%02d%02d%d.png", kind, std::min(countSoldiers(soldiers), kMost),
                              CityHelper::getHallLevel(), static_cast<int>(getMyHouse())));
}

void showMarchPast(Moment moment, const SoldierCounts& soldiers) {
    if (getMainClass(soldiers) == kCavalry) {
        // Always finds one, since riders are the main class. All soldiers are then shown with the
        // looks of this first kind of riders.
        const auto riders = std::ranges::find_if(
            soldiers, [](const auto& kind) { return SoldierKind{kind.first}.soldierClass() == kCavalry; });
        moment.thing = nullptr;
        moment.place = RidersScene::create(getUsualLooks(riders->first), countSoldiers(soldiers));
    } else {
        moment.scene = getMarchScene(soldiers);
    }
    showMoment(moment);
}

Ref<Troop> getTroopOf(const Hero& hero) {
    if (!hero.getIsGroup()) {
        // A waiting troop is his only as a whole: if it is larger than he can lead, he gets null.
        Ref<Troop> waiting = findTroopWithoutHero();
        return waiting != nullptr && getPopulationOfTroop(*waiting) <= getPopulationLed(hero) ? waiting : nullptr;
    }
    return Ref<Troop>(findFirst(getMyCity()->getTroopArray(), [&hero](const Troop& troop) {
        return troop.getType() == TroopType::Formed && troop.getHeroId() == hero.getId();
    }));
}

std::vector<Ref<Hero>> findLeaders(const SoldierCounts& newcomers) {
    const int64_t population = getPopulationOf(newcomers);
    // Those who are already in his troop count too: if he leads 100 and has 60, then 40 more fit,
    // but 41 don't. A troop that can't set out now rules him out, and so does a missing place if
    // he needs a new troop.
    const auto canLead = [population](const Ref<Hero>& hero) {
        const Ref<Troop> troop = getTroopOf(*hero);
        const bool isThere =
            troop != nullptr ? canSetOut(*troop) : !hero->getIsGroup() && TroopHelper::hasPlaceForTroop();
        return isThere && getPopulationLed(*hero) >= population + (troop ? getPopulationOfTroop(*troop) : 0);
    };
    // A copy, so that sorting and erasing leave the player's own array as it is.
    std::vector<Ref<Hero>> leaders = DataModel::sharedInstance()->getHeroArray();
    std::erase_if(leaders, std::not_fn(canLead));
    std::ranges::sort(leaders, strongerLess);
    const bool areForNewHero = areAllLed() && getMainClass(newcomers) == kCavalry;
    // Both partitions are stable and so keep the order by strength within each group. The later
    // one weighs more: for riders of a young lord, good leaders of riders come first, and among
    // them those without a troop.
    std::ranges::stable_partition(
        leaders, [areForNewHero](const Ref<Hero>& hero) { return hero->getIsGroup() != areForNewHero; });
    if (areForNewHero)
        std::ranges::stable_partition(leaders, [](const Ref<Hero>& hero) { return leadsWell(*hero, kCavalry); });
    return leaders;
}

SoldierCounts follow(const Ref<Hero>& hero, const SoldierCounts& newcomers, bool isTold,
                     const Callback<int>& answered) {
    const Ref<City> city(getMyCity());
    const Ref<Troop> troop = getTroopOf(*hero);
    const int64_t room = getPopulationLed(*hero) - (troop != nullptr ? getPopulationOfTroop(*troop) : 0);
    TroopPlan plan{nameNewTroop(newcomers), hero->getId(), fitInto(room, newcomers)};
    // Kept before the old soldiers are added to the plan, which must list the whole troop and not
    // just those who come.
    const SoldierCounts comers = plan.soldiers;
    if (troop != nullptr) {
        plan.name = troop->getName();
        for (const auto& [type, count] : countByKind(*troop)) plan.soldiers[type] += count;
    }
    // A troop may have waited for him.
    const bool isFirst = !hero->getIsGroup();
    // For a first troop the soldiers who waited are told too, since all of them are new to him.
    const SoldierCounts told = isFirst ? plan.soldiers : comers;
    Joiners* joiners = Joiners::createInstance();
    joiners->m_bAreMoving = true;
    // Copies all it needs, since the answer comes after this method has returned. The flag falls
    // before the caller is answered, so he can already let others join.
    const auto tell = [=](int status) {
        joiners->m_bAreMoving = false;
        answered(status);
        if (status != iSUCCESS) return alertRespInfo(status);
        if (!isTold) tellWhoJoins(*hero, told, isFirst);
    };
    // Bound to the session's object rather than to a page, so that turning to another page doesn't
    // lose the answer.
    const Callback<int> joined{joiners, tell};
    troop != nullptr ? reformTroop(city, troop, plan, joined) : formTroop(city, plan, joined);
    return comers;
}

// Does nothing if a second hero is free, as the choice is then the player's. Without newcomers,
// follow merely puts the waiting troop under his lead.
void giveWaitingTroop(int variant) {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto isFree = [](const Ref<Hero>& hero) { return !hero->getIsGroup(); };
    const auto comer = std::ranges::find_if(
        heroes, [=](const Ref<Hero>& hero) { return hero->getNewId() == variant && isFree(hero); });
    if (comer != heroes.end() && getTroopOf(**comer) != nullptr && std::ranges::count_if(heroes, isFree) == 1)
        follow(*comer, {});
}

bool isAnybodyJoining() {
    // Null until somebody has joined for the first time in this session.
    const Joiners* joiners = Joiners::sharedInstance();
    return joiners != nullptr && joiners->m_bAreMoving;
}
