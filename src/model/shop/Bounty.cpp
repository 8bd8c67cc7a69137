/*
 * Scales the count of a gift by a standing that is derived from the town hall's level.
 */
#include "model/shop/Bounty.h"

#include <algorithm>

namespace {

constexpr int kCoins = 15012;
constexpr int kHired[] = {15023, 15024, 15025};
/// Sacks, carts and crates, souls, chests and pouches.
constexpr int kTreasure[] = {15000, 15001, 15002, 15003, 15010, 15014, 15015, 15016, 15049, 15050};

}  // namespace

int getStanding(int townHall) {
    constexpr int kLevels = 6;
    // Whole division: levels up to 11 give 1, level 12 gives 2 and level 18 gives 3.
    return std::max(townHall / kLevels, 1);
}

int getBounty(int prop, int count, int townHall) {
    const int standing = getStanding(townHall);
    // At level 18, 100 coins become 900, 100 of a kTreasure prop become 300, and 100 of another
    // prop stay 100.
    if (prop == kCoins || std::ranges::count(kHired, prop) > 0) return standing * standing * count;
    return std::ranges::count(kTreasure, prop) > 0 ? standing * count : count;
}
