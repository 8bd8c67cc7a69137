/*
 * Brings soldiers who wait in the bag either into one troop or into the city. For a troop,
 * findHired picks one kind, which countHired and imagineWithHired show beforehand and
 * takeHiredAlong really calls. For the city, offerHired compares the bag with the counts it last
 * told of and shows a piece of news, whose tap starts callHired. Both ways use the props first and
 * act on the soldiers that the answer names.
 */
#include "uikit/people/Joining.h"

#include <algorithm>
#include <functional>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/PropUse.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/Supply.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopPlan.h"
#include "model/world/RebelFight.h"
#include "net/Request.h"
#include "uikit/Screens.h"
#include "uikit/moments/News.h"
#include "uikit/people/Guards.h"
#include "uikit/people/Hired.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/people/Recruits.h"

namespace {

/// What the troop's hero can still lead; 0 where nobody can join it now.
int64_t getRoom(const Troop& troop) {
    // Recruits count as part of the troop, so their places are already taken.
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    return hero != nullptr && canSetOut(troop) ? getPopulationLed(*hero) - getPopulationOfTroop(*withRecruits(troop))
                                               : 0;
}

std::optional<PropUse> findHired(const Troop& troop) {
    // Both limits hold: what the hero can still lead and what the city can still house. The list
    // begins with the largest count, so its front is the kind that brings most men.
    const std::vector<PropUse> hired = listHired(std::min(getRoom(troop), CityHelper::getPopuAvailable()));
    return !hired.empty() ? std::optional(hired.front()) : std::nullopt;
}

/// Whoever finds a bed can come, also when nobody can lead him yet.
std::vector<PropUse> listHiredForCity() {
    return getMyCity() != nullptr ? listHired(CityHelper::getPopuAvailable()) : std::vector<PropUse>();
}

/// By prop: of how many the player has been told.
std::map<int, int>& offered() {
    static std::map<int, int>& counts = ofSession<std::map<int, int>>();
    return counts;
}

/// One kind after the other, until all are there who find a bed.
void callHired() {
    // Made afresh on each round, because the soldiers who came last have taken room. An empty list
    // ends the chain.
    const std::vector<PropUse> hired = listHiredForCity();
    if (hired.empty()) return;
    useProps(hired.front(), {getPopupLayer(), [](int status, const PropGain& gain) {
                                 // A failure stops here. Going on would ask for the same kind
                                 // again.
                                 if (status != iSUCCESS) return alertRespInfo(status);
                                 letRecruitsRun(gain.soldierType, gain.soldiers);
                                 welcomeSoldiers(gain.soldierType, gain.soldiers);
                                 callHired();
                             }});
}

/// So many come with one tap; empty when nobody does.
std::string describeHired() {
    // The list counts each kind as if it came alone, so adding up its counts could fill the same
    // beds twice. Here the room shrinks from kind to kind: with 10 beds and kinds of 8 and 6 men
    // who take one each, the player reads 10 and not 14.
    int64_t room = getMyCity() != nullptr ? CityHelper::getPopuAvailable() : 0;
    int count = 0;
    for (const PropUse& one : listHiredForCity()) {
        const SoldierCounts men = fitInto(room, {{toInt(one.prop->getEffect()), one.count}});
        room -= getPopulationOf(men);
        count += countSoldiers(men);
    }
    return count > 0 ? formatStr(TranslateUI(Text::HiredWait), count) : std::string();
}

}  // namespace

int countHired(const Troop& troop) {
    const std::optional<PropUse> hired = findHired(troop);
    return hired ? hired->count : 0;
}

// Only a picture of the troop: no prop is used and nothing is sent. The player must have a city.
Ref<Troop> imagineWithHired(const Troop& troop) {
    TroopPlan plan{troop.getName(), troop.getHeroId(), countByKind(*withRecruits(troop))};
    if (const auto hired = findHired(troop)) plan.soldiers[toInt(hired->prop->getEffect())] += hired->count;
    return imagineTroop(*getMyCity(), plan);
}

// Two requests in a row: the props are used, then the troop is formed anew with the soldiers in
// it. If the first fails, answered gets its status; otherwise it goes on to the second. When
// nobody fits, nothing is sent and answered is not called.
void takeHiredAlong(const Ref<Troop>& troop, const Callback<int>& answered) {
    const std::optional<PropUse> hired = findHired(*troop);
    if (!hired) return;
    useProps(*hired, {answered.owner(), [troop, answered](int status, const PropGain& gain) {
                          if (status != iSUCCESS) return void(answered(status));
                          // Counted when the answer is here, and not when the request was sent, so
                          // changes to the troop in between are kept.
                          TroopPlan plan{troop->getName(), troop->getHeroId(), countByKind(*troop)};
                          plan.soldiers[gain.soldierType] += gain.soldiers;
                          reformTroop(Ref<City>(getMyCity()), troop, plan, answered);
                      }});
}

// While that mission is open the remembered counts stay as they are, so those who come meanwhile
// can still be news afterwards.
void offerHired() {
    // The guide tells of the first ones.
    if (isMissionOpen(kHireRiders)) return;
    const std::vector<PropUse> hired = listHiredForCity();
    // Starts the memory empty, so a kind that has left the bag is forgotten and is news when it
    // returns.
    const std::map<int, int> before = std::exchange(offered(), {});
    bool areNew = false;
    for (const PropUse& one : hired) {
        const int id = one.prop->getId();
        offered()[id] = one.count;
        // A count that fell is no news, but it is remembered: after 5, a 3 stays silent and a
        // later 4 is told.
        areNew = areNew || !before.contains(id) || before.at(id) < one.count;
    }
    if (!areNew) return;
    showNews({.sign = "emblem/helmet.png", .open = callHired, .waits = describeHired});
}
