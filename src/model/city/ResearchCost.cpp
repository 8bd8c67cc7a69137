/*
 * Prices the next level of a technology from the player's present level and the tables, in coins
 * or exploit according to its type, with a price in diamonds beside it.
 */
#include "model/city/ResearchCost.h"

#include <cmath>

#include "base/NumberText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/BaseTechEx.h"
#include "model/Records.h"
#include "model/city/Tech.h"

namespace {

enum TechType { kInterior = 1, kMilitary = 2 };

// Part of a diamond costs a whole one: 101 exploit are 10.1 diamonds, so 11.
int roundUp(float diamonds) {
    return toInt(std::ceil(double{diamonds}));
}

}  // namespace

int getTechLevel(int techId) {
    const Tech* tech =
        findFirst(all<Tech>(&DataModel::getTechArray), [=](const Tech& known) { return known.getTechId() == techId; });
    return tech != nullptr ? tech->getTechLevel() : 0;
}

std::optional<ResearchCost> getResearchCost(int techId) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    // A technology that the player lacks counts as level 0, so its first level is priced here.
    const Ref<BaseTechEx> next = BaseTechEx::create(techId, getTechLevel(techId) + 1);
    if (tech == nullptr || next == nullptr) return std::nullopt;
    const int coins = next->getCoinCosts();
    const int exploit = next->getExploitCosts();
    const int seconds = next->getTimeCosts();
    switch (tech->getTechType()) {
        case kInterior:
            return ResearchCost{RsType::Coin, coins, roundUp(exchangeCoinToDiamond(coins)), seconds};
        case kMilitary:
            return ResearchCost{RsType::Exploit, exploit, roundUp(static_cast<float>(exploit) / 10), seconds};
        // A type outside the two has no currency, so there is no cost to give.
        default:
            return std::nullopt;
    }
}
