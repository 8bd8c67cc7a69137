/*
 * Prices, forecasts and carries out attempts to raise a piece's level or to advance its kind. The
 * price functions read the tables, foreseeReinforcing plays them forward without a request, and
 * the other three send an attempt and apply its answer. reinforceWeapon and advanceWeapon fix the
 * price before they send and subtract it themselves, whereas reinforceToLimit takes over the
 * remaining amounts from the answer. The payment is booked first, then the piece changes, and the
 * notice to refresh comes last.
 */
#include "model/heroes/Forge.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWeaponQualityImprove.h"
#include "localdb/rows/BaseWeaponUpgrade.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/heroes/EquipmentRules.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void pay(const AttemptPrice& price) {
    changeResoure(price.type, -price.amount);
}

/// What an answer lacks stays as it is.
template <class Result>
void setLevel(Weapon& weapon, const Result& result) {
    if (result.has_reinforcelevel()) return weapon.setLevel(result.reinforcelevel());
    LOG_WARN("The answer lacks the level of equipment %lld", weapon.getId());
}

void setPurse(const onekeyReinforceEquipment& result) {
    if (!result.has_remaincoin() || !result.has_remainmoney()) LOG_WARN("The answer lacks what is left to the lord");
    if (result.has_remaincoin()) getMyRole()->setCoin(result.remaincoin());
    if (result.has_remainmoney()) getMyRole()->setMoney(result.remainmoney());
}

void setKind(Weapon& weapon, const upgradeEquipment& result) {
    if (result.has_baseequipmentid()) return weapon.setBaseId(result.baseequipmentid());
    LOG_WARN("The answer lacks the kind of equipment %lld", weapon.getId());
}

}  // namespace

// Compares addresses, not ids: a copy of one of the player's pieces is not at hand.
bool isAtHand(const Weapon& weapon) {
    const auto& mine = DataModel::sharedInstance()->getWeaponArray();
    return weapon.getBaseWeapon() != nullptr && std::find(mine.begin(), mine.end(), &weapon) != mine.end();
}

AttemptPrices getReinforcePrices(const Weapon& weapon) {
    const int next = std::min(weapon.getLevel() + 1, kHighestReinforcement);
    const BaseWeaponUpgrade* row = rowsOf<BaseWeaponUpgrade>().find(next);
    if (row == nullptr) return {};
    // The division drops the fraction: 2550 becomes 25 percent, and anything below 100 becomes 0.
    return {{RsType::Coin, row->getCoinCost(), row->getCoinProbability() / 100},
            {RsType::Diamond, row->getDiamondCost(), row->getDiamondProbability() / 100}};
}

AttemptPrices getAdvancePrices(const Weapon& weapon) {
    const BaseWeaponQualityImprove* row = weapon.getBaseWeaponQualityImprove();
    if (row == nullptr) return {};
    return {{RsType::Exploit, row->getExploitCost(), row->getExploitProbability() / 100},
            {RsType::Diamond, row->getDiamondCost(), row->getDiamondProbability() / 100}};
}

ReinforceForecast foreseeReinforcing(const Weapon& weapon, bool byDiamonds, int limit) {
    const int64_t held = getHeld(byDiamonds ? RsType::Diamond : RsType::Coin);
    // A scratch piece carries the level through the loop, so that the player's own stays
    // untouched. Its level is all that getReinforcePrices reads.
    const Ref<Weapon> piece = Weapon::create();
    ReinforceForecast forecast{weapon.getLevel()};
    double variance = 0;
    for (; forecast.level < limit; ++forecast.level) {
        piece->setLevel(forecast.level);
        const AttemptPrice price = getReinforcePrices(*piece).get(byDiamonds);
        if (held - forecast.spent < price.amount) break;
        // Keeps a chance of 0 from dividing by zero below.
        const int chance = std::clamp(price.chance, 1, 100);
        // On average a level takes 100 / chance attempts: at 25 percent and 200 coins that is 4
        // attempts, or 800 coins. The 64-bit factor comes first so that the product can't overflow
        // an int.
        forecast.spent += int64_t{100} * price.amount / chance;
        forecast.least += price.amount;
        // The variance of the number of attempts until the first success, times the price squared.
        // At 25 percent it is 100 * 75 / 625 = 12, and with 200 coins 480000. Levels are
        // independent, so their variances add up.
        variance += 100.0 * (100 - chance) / (chance * chance) * price.amount * price.amount;
    }
    // The last attempt may have to succeed at once.
    forecast.spent = std::min(forecast.spent, held);
    // Needs the capped value from the line before, or it could become negative.
    forecast.left = held - forecast.spent;
    constexpr double kBadLuck = 2.5;
    // Adds 2.5 standard deviations: the root of 480000 is about 693, so 800 expected coins become
    // 2532, or all that is held if that is less.
    forecast.most = std::min(forecast.spent + static_cast<int64_t>(kBadLuck * std::sqrt(variance)), held);
    return forecast;
}

void reinforceWeapon(const Ref<Weapon>& weapon, bool byDiamonds, const Callback<int>& tried) {
    // The price is captured when the request is made. Read after setLevel, it could be that of
    // another level.
    const auto apply = [weapon, price = getReinforcePrices(*weapon).get(byDiamonds)](const reinforceEquipment& reply) {
        pay(price);
        setLevel(*weapon, reply);
        post("event_refresh_equipment");
    };
    requestChange("reinforceEquipment", {getMyRoleId(), weapon->getId(), byDiamonds}, tried, apply, kForgingFailed);
}

void reinforceToLimit(const Ref<Weapon>& weapon, bool byDiamonds, const Callback<int>& tried) {
    requestChange("onekeyReinforceEquipment", {getMyRoleId(), weapon->getId(), byDiamonds}, tried,
                  [weapon](const onekeyReinforceEquipment& reply) {
                      setPurse(reply);
                      setLevel(*weapon, reply);
                      post("event_refresh_equipment");
                  });
}

void advanceWeapon(const Ref<Weapon>& weapon, const Materials& materials, bool byDiamonds, const Callback<int>& tried) {
    // The lambda holds its own references to the weapon and the materials until the answer comes.
    // An unknown outcome returns before anything is changed.
    const auto apply = [=, price = getAdvancePrices(*weapon).get(byDiamonds)](const upgradeEquipment& result) {
        const int outcome = result.upgraderesult();
        if (outcome != 0 && outcome != 1) {
            LOG_ERROR("Error Result!");
            return kUnanswered;
        }
        // Both outcomes get here, so a failed attempt uses up the materials and the price as well.
        for (const Ref<Weapon>& material : materials) DataModel::sharedInstance()->remove(material.get());
        pay(price);
        setKind(*weapon, result);
        post("event_refresh_equipment");
        // A failure arrives as outcome 0 within the answer, and is turned into the status that
        // stands for a failed attempt.
        return outcome == 1 ? iSUCCESS : kForgingFailed;
    };
    // The piece to advance goes first and its materials follow, as in 7:11:12:13. None of the
    // three may be null.
    const std::string pieces = formatStr("%lld:%lld:%lld:%lld", weapon->getId(), materials[0]->getId(),
                                         materials[1]->getId(), materials[2]->getId());
    requestChange("upgradeEquipment", {getMyRoleId(), pieces, byDiamonds}, tried, apply);
}
