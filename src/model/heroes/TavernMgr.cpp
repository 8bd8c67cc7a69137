/*
 * Sends the tavern's two requests and applies their replies to the player's Tavern, his stock and
 * his heroes. Each reply changes something only when its status is iSUCCESS, and the caller is
 * given the status afterwards, so he finds the changes already made. The prices come from
 * getRecruitPrice and kRefreshPrice rather than from the reply.
 */
#include "model/heroes/TavernMgr.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/city/TavernOffer.h"
#include "model/guide/MissionManager.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// Each seat is overwritten, and those without a guest in the reply get an empty offer. With three
// guests, the seats from index 3 on are cleared.
void refresh(Tavern& tavern, const drunkery& result, bool byDiamonds) {
    for (int i = 0; i < kTavernOffers; ++i) {
        const bool isThere = i < result.heroinfo_size();
        setOffer(
            tavern, i,
            isThere ? TavernOffer{result.heroinfo(i).baseheroid(), result.heroinfo(i).initgrowth()} : TavernOffer{});
    }
    // A refresh without diamonds uses up one of the free ones instead.
    if (byDiamonds) {
        changeResoure(RsType::Diamond, -TavernMgr::kRefreshPrice);
    } else {
        CoolingManager::sharedInstance()->reduceTavernRefreshOnce();
    }
}

}  // namespace

// Gives both ways to pay. A conversion to 7.2 diamonds costs 8, as parts are rounded up; a hero
// without a coin price has 0 coins and his own price in diamonds.
RecruitPrice getRecruitPrice(const BaseHeroEx& hero) {
    const int coins = hero.getCoinCosts();
    if (coins <= 0) return {0, hero.getMoneyCosts()};
    return {coins, toInt(std::ceil(double{exchangeCoinToDiamond(coins)}))};
}

void TavernMgr::reqRefreshHero(bool byDiamonds, const Callback<int>& answered) {
    const auto respond = [byDiamonds, answered](const args& reply) {
        const drunkery& result = reply.drunkery();
        const Ref<Tavern> tavern = getMyCity()->getTavern();
        // Without a tavern there is nowhere to seat the guests, so nothing is charged either; the
        // caller still hears the status.
        if (result.operatestatus() == iSUCCESS && tavern != nullptr) refresh(*tavern, result, byDiamonds);
        answered(result.operatestatus());
    };
    request(this, "drunkery", {getMyRoleId(), byDiamonds}, respond);
}

void TavernMgr::reqRecruitHero(int index, bool byDiamonds, const Callback<int>& answered) {
    const Ref<Tavern> tavern = getMyCity()->getTavern();
    const TavernOffer offer = getOffer(*tavern, index);
    const Ref<BaseHeroEx> variant = BaseHeroEx::create(offer.heroId);
    if (variant == nullptr) return LOG_ERROR("The tavern offers the unknown hero %d", offer.heroId);
    // Works on copies of the offer and the index taken when the request was sent. The seat is
    // marked as recruited only if it still holds that same offer, so a newcomer stays available.
    const auto recruit = [=](int64_t heroId) {
        const RecruitPrice price = getRecruitPrice(*variant);
        changeResoure(byDiamonds ? RsType::Diamond : RsType::Coin, byDiamonds ? -price.diamonds : -price.coins);
        // The kind and growth come from the offer; the reply adds the id of the hero who now
        // belongs to the player.
        grant({{HeroReward{offer.heroId, offer.growth, heroId}}});
        // Others may have come meanwhile.
        if (getOffer(*tavern, index) == offer) setOffer(*tavern, index, {offer.heroId, offer.growth, true});
        MissionManager::sharedInstance()->testFinish("conscribeHero");
        MissionManager::sharedInstance()->addHeroExperience();
    };
    const auto respond = [recruit, answered](const args& reply) {
        const conscribeHero& result = reply.conscribehero();
        if (result.operatestatus() == iSUCCESS) recruit(result.roleheroid());
        answered(result.operatestatus());
    };
    request(this, "conscribeHero", {getMyRoleId(), offer.heroId, byDiamonds}, respond);
}
