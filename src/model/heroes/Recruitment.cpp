/*
 * Prices the tavern's guests, tells which of them the player can pay for, and sends the requests
 * that bring new guests or recruit one. The two requests change stock, seats and heroes only in
 * the handlers they pass to requestChange, once a reply is there to read. isAffordable and the
 * charge in recruitHero both take their figures from getRecruitPrice, so what is checked is also
 * what is paid.
 */
#include "model/heroes/Recruitment.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/city/TavernOffer.h"
#include "model/guide/MissionManager.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// A refresh costs either diamonds or one of the free refreshes that CoolingManager counts, never
// both.
void payRefresh(bool byDiamonds) {
    if (byDiamonds) {
        changeResoure(RsType::Diamond, -kTavernRefreshPrice);
    } else {
        CoolingManager::sharedInstance()->reduceTavernRefreshOnce();
    }
}

}  // namespace

// Goes through all seats, not just the guests in the list, so that nobody from the former round
// stays behind. With two guests, seats 0 and 1 are filled and the later ones emptied; guests
// beyond kTavernOffers are ignored.
void seatGuests(const drunkery& guests) {
    const Ref<Tavern> tavern = getMyCity()->getTavern();
    if (tavern == nullptr) return;
    for (int i = 0; i < kTavernOffers; ++i) {
        const bool isThere = i < guests.heroinfo_size();
        setOffer(
            *tavern, i,
            isThere ? TavernOffer{guests.heroinfo(i).baseheroid(), guests.heroinfo(i).initgrowth()} : TavernOffer{});
    }
}

// The converted price is rounded up, so a part of a diamond costs a whole one: 2.1 becomes 3.
// Without a coin price the hero's own diamond price applies.
RecruitPrice getRecruitPrice(const BaseHeroEx& hero) {
    const int coins = hero.getCoinCosts();
    if (coins <= 0) return {0, hero.getMoneyCosts()};
    return {coins, toInt(std::ceil(double{exchangeCoinToDiamond(coins)}))};
}

// The test for coins > 0 matters for a price such as {0, 50}: any stock of coins would cover 0,
// and the hero would pass as payable without diamonds.
bool canPay(const RecruitPrice& price) {
    return (price.coins > 0 && getHeld(RsType::Coin) >= price.coins) || getHeld(RsType::Diamond) >= price.diamonds;
}

bool isAffordable(const TavernOffer& offer) {
    const Ref<BaseHeroEx> hero = rowsOf<BaseHeroEx>().find(offer.heroId);
    return hero != nullptr && !offer.isRecruited && canPay(getRecruitPrice(*hero));
}

int countAffordableGuests() {
    const Ref<Tavern> tavern = getMyCity()->getTavern();
    std::vector<int> prices;
    for (int i = 0; tavern != nullptr && i < kTavernOffers; ++i) {
        const TavernOffer offer = getOffer(*tavern, i);
        const Ref<BaseHeroEx> hero = rowsOf<BaseHeroEx>().find(offer.heroId);
        if (hero != nullptr && !offer.isRecruited && hero->getCoinCosts() > 0) prices.push_back(hero->getCoinCosts());
    }
    // Cheapest first gives the highest count. With 100 coins and prices of 30, 50 and 60, left
    // runs through 70, 20 and -40, so the result is 2. All prices are above 0, so left can't
    // recover once it is negative.
    std::ranges::sort(prices);
    int64_t left = getHeld(RsType::Coin);
    return static_cast<int>(std::ranges::count_if(prices, [&left](int price) { return (left -= price) >= 0; }));
}

void refreshTavern(bool byDiamonds, const Callback<int>& answered) {
    requestChange("drunkery", {getMyRoleId(), byDiamonds}, answered, [byDiamonds](const drunkery& reply) {
        // seatGuests would return by itself without a tavern, but the refresh would still be paid
        // for.
        if (getMyCity()->getTavern() == nullptr) return;
        seatGuests(reply);
        payRefresh(byDiamonds);
    });
}

void recruitHero(int index, bool byDiamonds, const Callback<int>& answered) {
    const Ref<Tavern> tavern = getMyCity()->getTavern();
    const TavernOffer offer = getOffer(*tavern, index);
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(offer.heroId);
    if (variant == nullptr) {
        LOG_ERROR("The tavern offers the unknown hero %d", offer.heroId);
        // No request goes out here, so the caller has to be answered directly.
        answered(kUnanswered);
        return;
    }
    // Keeps copies of the offer and the seat's index, because the seat may hold somebody else when
    // the reply comes.
    const auto recruit = [=](const conscribeHero& reply) {
        const RecruitPrice price = getRecruitPrice(*variant);
        changeResoure(byDiamonds ? RsType::Diamond : RsType::Coin, byDiamonds ? -price.diamonds : -price.coins);
        grant({{HeroReward{offer.heroId, offer.growth, reply.roleheroid()}}});
        // Others may have come meanwhile.
        if (getOffer(*tavern, index) == offer) setOffer(*tavern, index, {offer.heroId, offer.growth, true});
        MissionManager::sharedInstance()->testFinish("conscribeHero");
        MissionManager::sharedInstance()->addHeroExperience();
    };
    requestChange("conscribeHero", {getMyRoleId(), offer.heroId, byDiamonds}, answered, recruit);
}
