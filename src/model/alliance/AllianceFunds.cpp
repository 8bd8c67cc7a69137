/*
 * Works out what the alliance's purchases cost and books donations and spending on the local
 * records. The public functions send a request and hand over a step that does the booking once it
 * is answered. Prices carry both currencies, and one of them is charged in full. The bookings
 * share the record from getMyAlliance(); while that is null, they change nothing in it.
 */
#include "model/alliance/AllianceFunds.h"

#include <cmath>

#include "base/NumberText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseAllianceTechUpgrade.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/alliance/MyAlliance.h"
#include "model/city/ResourceChange.h"

namespace {

constexpr int64_t kCoinsPerDiamond = 1000;
/// What the shop reckons for a diamond.
constexpr int kShopCoinsPerDiamond = 4000;

// Sent with allianceMarketBuy: 0 when the alliance buys for its members, 1 when a member takes
// goods for himself.
enum Source { kShop = 0, kMarket = 1 };

/// The record is null while the alliance is loaded anew after a login.
void changeFunds(int64_t coins, int64_t diamonds) {
    Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    // Added in 64 bits, held at 0 or above, and only then narrowed: 500 coins less 800 leave 0.
    alliance->setCoin(toInt(std::max<int64_t>(alliance->getCoin() + coins, 0)));
    alliance->setDiamond(toInt(std::max<int64_t>(alliance->getDiamond() + diamonds, 0)));
    post("event_alliance_changed");
}

void spend(const AlliancePrice& price, bool isInCoins) {
    isInCoins ? changeFunds(-price.coins, 0) : changeFunds(0, -price.diamonds);
}

void changeContribution(int64_t amount) {
    Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    alliance->setContribute(alliance->getContribute() + amount);
    post("event_alliance_changed");
}

}  // namespace

// 2000 coins and 3 diamonds count 2000 + 3 * 1000 = 5000.
int64_t getContribution(int64_t coins, int64_t diamonds) {
    return coins + kCoinsPerDiamond * diamonds;
}

void donate(int64_t coins, int64_t diamonds, const Callback<int>& answered) {
    requestAllianceChange("donateToAlliance", {getMyRoleId(), coins, diamonds}, answered, [=] {
        // The player loses what the alliance gains below. A currency that wasn't given is left
        // out.
        if (coins != 0) changeResoure(RsType::Coin, -coins);
        if (diamonds != 0) changeResoure(RsType::Diamond, -diamonds);
        changeFunds(coins, diamonds);
        changeContribution(getContribution(coins, diamonds));
    });
}

// Coins come first: at a price of 5000, a stock of 5000 pays in coins and one of 4999 doesn't.
bool AlliancePrice::isInCoins() const {
    const Alliance* alliance = getMyAlliance();
    return alliance != nullptr && alliance->getCoin() >= coins;
}

bool AlliancePrice::isPayable() const {
    const Alliance* alliance = getMyAlliance();
    return isInCoins() || (alliance != nullptr && alliance->getDiamond() >= diamonds);
}

// The level is the index of a row, so level 0 reads the first. Part of a diamond is charged as a
// whole one.
AlliancePrice getTechPrice(int level) {
    const auto& levels = rowsOf<BaseAllianceTechUpgrade>().getRows();
    if (level < 0 || level >= static_cast<int>(levels.size())) return {};
    const int coins = levels[static_cast<size_t>(level)]->getCoinCosts();
    return {coins, toInt(std::ceil(double{exchangeCoinToDiamond(coins)}))};
}

// The currency is settled when the request is sent, since the stock of coins may differ by the
// time of the answer. The message itself doesn't name it.
void raiseTech(int techId, const AlliancePrice& price, const Callback<int>& answered) {
    // The new level is told to all members, and so to the player.
    requestAllianceChange("upgradeAllianceTech", {getMyRoleId(), techId}, answered,
                          [price, isInCoins = price.isInCoins()] { spend(price, isInCoins); });
}

// Rounds up in whole numbers: 4000 coins make 7999 / 4000 = 1 diamond, 4001 make 2, and 0 make 0.
AlliancePrice getPriceForAll(const BaseAllianceShopGoods& goods) {
    return {goods.getGold(), (goods.getGold() + kShopCoinsPerDiamond - 1) / kShopCoinsPerDiamond};
}

void buyForAll(const BaseAllianceShopGoods& goods, bool isInCoins, const Callback<int>& answered) {
    // The last value is the reverse of isInCoins: it is set when diamonds pay.
    requestAllianceChange("allianceMarketBuy", {getMyRoleId(), goods.getGoodsid(), kShop, 1, !isInCoins}, answered,
                          [price = getPriceForAll(goods), isInCoins] { spend(price, isInCoins); });
}

void buyForMyself(const BaseAllianceShopGoods& goods, const Callback<int>& answered) {
    requestAllianceChange("allianceMarketBuy", {getMyRoleId(), goods.getGoodsid(), kMarket, 1, 0}, answered,
                          [prop = goods.getGoodsid(), price = goods.getContribution()] {
                              grant({{prop, 1}});
                              changeContribution(-price);
                          });
}
