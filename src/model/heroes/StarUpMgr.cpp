/*
 * Sends a hero's star attempt and applies the reply itself. respond sorts the statuses: success
 * and kFailed go through settle, which charges the price and updates the hero, while other
 * statuses change nothing. The caller hears the status last, when the hero and the stock are
 * already up to date.
 */
#include "model/heroes/StarUpMgr.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroRules.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// The count of failures goes back to 0 on success, whether or not the reply brings a new variant.
void raise(Hero& hero, const upgradeHero& result) {
    hero.setFaliedTimes(0);
    if (result.has_baseheroid()) raiseHero(hero, result.baseheroid());
}

// Stays within kMostFailures: from 29 it goes to 30 and no further.
void countFailure(Hero& hero) {
    hero.setFaliedTimes(std::min(hero.getFailedTimes() + 1, StarUpMgr::kMostFailures));
}

}  // namespace

void StarUpMgr::reqUpgradeHero(const Ref<Hero>& hero, bool byDiamonds, const Callback<int>& answered) {
    const BaseHeroLevel* step = getStarUpRow(hero->getNewId());
    if (step == nullptr) return LOG_ERROR("Nothing is known of the step after hero %d", hero->getNewId());
    // The price is worked out now and kept by value, so a change of the hero before the reply
    // doesn't alter what is charged.
    const auto settle = [hero, byDiamonds,
                         price = byDiamonds ? step->getDiamondCost() : step->getSoulCost()](const upgradeHero& result) {
        if (!result.has_baseheroid()) LOG_WARN("The answer lacks the variant of hero %lld", hero->getId());
        changeResoure(byDiamonds ? RsType::Diamond : RsType::Soul, -price);
        if (result.operatestatus() == iSUCCESS) {
            // The hero is changed before the event is posted below, so listeners read his new
            // state.
            raise(*hero, result);
        } else if (byDiamonds) {
            // Only attempts for diamonds move the count; failed ones for soul fragments leave it
            // alone.
            countFailure(*hero);
        }
        MissionManager::sharedInstance()->testFinish("upgradeHero");
        post("event_refresh_heroes");
    };
    const auto respond = [settle, answered](const args& reply) {
        const upgradeHero& result = reply.upgradehero();
        const int status = result.operatestatus();
        // A failed attempt was still paid for, so it is settled like a success. With another
        // status neither the stock nor the hero is touched.
        if (status == iSUCCESS || status == kFailed) settle(result);
        answered(status);
    };
    request(this, "upgradeHero", {getMyRoleId(), hero->getId(), byDiamonds}, respond);
}
