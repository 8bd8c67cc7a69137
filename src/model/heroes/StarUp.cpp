/*
 * Sends an attempt to raise a hero by a star and books its outcome. The price is read from the
 * hero's step before the request; the reply then decides between a new variant and one more
 * counted failure. Screens hear of it through "event_refresh_heroes", posted after the hero has
 * changed.
 */
#include "model/heroes/StarUp.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroRules.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// A success starts the count of failures afresh, even when the reply names no variant and the hero
// stays as he is.
void raise(Hero& hero, const upgradeHero& result) {
    hero.setFaliedTimes(0);
    if (result.has_baseheroid()) raiseHero(hero, result.baseheroid());
}

// The count stops at the limit: 29 becomes 30, and 30 stays 30.
void countFailure(Hero& hero) {
    hero.setFaliedTimes(std::min(hero.getFailedTimes() + 1, kMostStarUpFailures));
}

}  // namespace

void tryStarUp(const Ref<Hero>& hero, bool byDiamonds, const Callback<int>& answered) {
    const BaseHeroLevel* step = getStarUpRow(hero->getNewId());
    if (step == nullptr) {
        LOG_ERROR("Nothing is known of the step after hero %d", hero->getNewId());
        answered(kUnanswered);
        return;
    }
    const int price = byDiamonds ? step->getDiamondCost() : step->getSoulCost();
    // The price is captured by value, so the charge matches the step that was asked for, whatever
    // the hero has become since.
    const auto settle = [hero, byDiamonds, price](const upgradeHero& result) {
        if (!result.has_baseheroid()) LOG_WARN("The answer lacks the variant of hero %lld", hero->getId());
        changeResoure(byDiamonds ? RsType::Diamond : RsType::Soul, -price);
        if (result.operatestatus() == iSUCCESS) {
            raise(*hero, result);
        } else if (byDiamonds) {
            // Failures paid with soul fragments don't count towards the limit.
            countFailure(*hero);
        }
        MissionManager::sharedInstance()->testFinish("upgradeHero");
        post("event_refresh_heroes");
    };
    // settle handles a failed attempt as well, since that costs too, so kStarUpFailed is passed
    // along with it.
    requestChange("upgradeHero", {getMyRoleId(), hero->getId(), byDiamonds}, answered, settle, kStarUpFailed);
}
