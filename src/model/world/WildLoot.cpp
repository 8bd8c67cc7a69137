#include "model/world/WildLoot.h"

#include <algorithm>

#include "localdb/rows/BaseWildEx.h"
#include "model/guide/MissionIds.h"
#include "model/shop/Bounty.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"

namespace {

/// One lies there at least, and one more for each so many levels; diamonds come by the handful.
int countProps(int prop, int level) {
    constexpr int kDiamonds = 15013;
    constexpr int kHandful = 50;
    constexpr int kAxeman = 15023;
    constexpr int kDrum = 15026;
    constexpr int kRare = 15;
    const int count = 1 + level / (prop == kAxeman ? 2 : prop == kDrum ? 5 : kRare);
    return prop == kDiamonds ? kHandful * count : count;
}

/// Beginners need them most, and find the same whether they were sent there or not.
int countSouls(int level) {
    constexpr int kWeak = 40;
    return level + 2 * std::min(level, kWeak);
}

/// No band can carry more.
constexpr int kMostCoins = 90'000;

/// Small bands have robbed little. A captain has brought the riders' pay: with it the player can take him on.
int countCoins(int level, int mission) {
    constexpr int kMostOfLevel = 300;
    constexpr int kMoreWithLevel = 5;
    constexpr int kRidersPay = 11'000;
    return std::min(kMoreWithLevel * level, kMostOfLevel) * level + (mission == kWinThirdBattle ? kRidersPay : 0);
}

}  // namespace

Rewards getWildLoot(int wildId, int level, int mission, int townHall) {
    const BaseWildEx* variant = getWildVariant(wildId, level);
    if (variant == nullptr) return {};
    Rewards loot;
    const auto add = [&loot](const Reward& one) {
        // Some lands have a thing in several places.
        if (isThere(one) && std::ranges::find(loot, one.what, &Reward::what) == loot.end()) loot.push_back(one);
    };
    const auto addSome = [&](int prop, int count) { add({prop, getBounty(prop, count, townHall)}); };
    // What has been harvested fills one sack, however large the fields are.
    const bool isField = WildHelper::getWildKindByWildType(wildId) == 1;
    const auto addProp = [&](int prop) { addSome(prop, isField ? 1 : countProps(prop, level)); };
    addProp(variant->getPropId5());
    if (variant->getWeaponId() != 0) add({EquipmentReward{variant->getWeaponId()}});
    addProp(variant->getPropId1());
    addProp(variant->getPropId4());
    addSome(variant->getPropId2(), countSouls(level));
    const int coins = variant->getPropId3();
    add({coins, std::min(getBounty(coins, countCoins(level, mission), townHall), kMostCoins)});
    return loot;
}

Reward getWildPrize(int wildId, int level, int townHall) {
    const Rewards loot = getWildLoot(wildId, level, 0, townHall);
    return !loot.empty() ? loot.front() : Reward{.amount = 0};
}
