/*
 * Takes a hero off his troop, lets something happen and puts him back. during remembers the hero
 * and the troop's status in m_mapPosts, reforms the troop without him, runs the act and calls
 * leadAgain whether the act succeeded or not. An entry stays while an answer is missing, and
 * event_refresh_by_force tries all that are left again.
 */
#include "model/troops/Relief.h"

#include "model/Records.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/troops/TroopPlan.h"
#include "net/Notices.h"

namespace {

/// With the same soldiers, as far as their hero can lead them.
void giveTo(const Hero* hero, const Ref<Troop>& troop, const Callback<int>& answered) {
    const SoldierCounts soldiers = countByKind(*troop);
    // Without a hero the plan has hero id 0 and all the soldiers, since no limit applies. With one
    // it is cut to what he can lead at that moment.
    const TroopPlan plan{troop->getName(), hero != nullptr ? hero->getId() : 0,
                         hero != nullptr ? fitInto(getPopulationLed(*hero), soldiers) : soldiers};
    reformTroop(Ref<City>(TroopHelper::getCityOfTroop(*troop)), troop, plan, answered);
}

}  // namespace

Relief::Relief() {
    observe(this, "event_refresh_by_force", [this] {
        // leadAgain can erase from the map while this loop runs, so it goes through a copy.
        const auto posts = m_mapPosts;
        for (const auto& [troopId, post] : posts) leadAgain(troopId, {});
    });
}

Ref<Troop> Relief::findTroopAtHome(const Hero& hero) {
    return Ref<Troop>(findInCities<Troop>(&City::getTroopArray, [&hero](const Troop& troop) {
        return troop.getType() == TroopType::Formed && troop.getHeroId() == hero.getId() && isAtRest(troop) &&
               troop.getNodeId() == TroopHelper::getCityOfTroop(troop)->getNodeId();
    }));
}

bool Relief::isHandedOver(const Troop& troop) {
    const Relief* relief = sharedInstance();
    return relief != nullptr && relief->m_mapPosts.contains(troop.getId());
}

void Relief::during(const Ref<Hero>& hero, const Act& act, const Callback<int>& answered) {
    const Ref<Troop> troop = findTroopAtHome(*hero);
    if (troop == nullptr) return act(answered);
    const int64_t id = troop->getId();
    // Noted before the request goes out, so that isHandedOver already holds while the answer is
    // awaited and the post is known if it gets lost.
    m_mapPosts[id] = {hero->getId(), troop->getStatus()};
    const auto goBack = [=, this](int status) {
        // If the act failed, its status is what the caller hears, even if the hero's return went
        // well.
        leadAgain(id, {this, [=](int led) { answered(status == iSUCCESS ? led : status); }});
    };
    const auto start = [=, this](int status) {
        if (status == iSUCCESS) return act({this, goBack});
        // After a clear refusal the hero still leads his troop and the post is dropped. Without an
        // answer nobody knows, so it stays for a later try.
        if (status != kUnanswered) m_mapPosts.erase(id);
        answered(status);
    };
    giveTo(nullptr, troop, {this, start});
}

void Relief::leadAgain(int64_t troopId, const Callback<int>& answered) {
    const Ref<Troop> troop(TroopHelper::getTroopById(troopId));
    const auto found = m_mapPosts.find(troopId);
    // A copy, because the entry may be erased before the callback below needs the status.
    const Post post = found != m_mapPosts.end() ? found->second : Post();
    const Hero* hero = HeroHelper::getHeroById(post.heroId);
    // Somebody leads it already, or nobody is left to do so.
    if (troop == nullptr || troop->getHeroId() != 0 || hero == nullptr) {
        m_mapPosts.erase(troopId);
        answered(iSUCCESS);
        return;
    }
    const auto stand = [=, this](int status) {
        if (status != kUnanswered) m_mapPosts.erase(troopId);
        if (status != iSUCCESS) return void(answered(status));
        // Formed anew, it stands where such troops do.
        troop->getStatus() != post.stand ? passWall(*troop, answered) : void(answered(status));
    };
    giveTo(hero, troop, {this, stand});
}
