/*
 * Derives the price and the working time of a building's next level from that level's table row.
 * getUpgradeCost serves the payment, makeNeedResource the list of needs; both go through
 * getNextRow and so speak of the same level.
 */
#include "model/city/UpgradeCost.h"

#include <cmath>

#include "base/ToInt.h"
#include "model/Records.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"

namespace {

/// The technology and the title that make the builders faster.
constexpr int kMasonry = 14002;
// Compared as a title of the role, whereas kMasonry is the id of a technology.
constexpr int kMasterBuilder = 1;

const Buildings* getNextRow(const Building& building) {
    return getBuildings(building.getType(), building.getNextLevel());
}

int getBuildingSeconds(int seconds) {
    const Role* role = getMyRole();
    const float title = role != nullptr && role->isTitle(kMasterBuilder) ? 0.1f : 0;
    // The two savings multiply: 100 seconds with a technology bonus of 0.25 and the title give 100
    // * 0.75 * 0.9 = 67.5, rounded up to 68.
    const float left = static_cast<float>(seconds) * (1 - CityHelper::getAdditionByTechId(kMasonry)) * (1 - title);
    return toInt(std::ceil(double{left}));
}

}  // namespace

std::optional<UpgradeCost> getUpgradeCost(const Building& building) {
    const Buildings* next = getNextRow(building);
    if (next == nullptr) return std::nullopt;
    const int64_t grain = next->getGrainRequire();
    const int64_t iron = next->getIronRequire();
    // One diamond stands for each 1000 of grain and iron together, begun thousands included: 1200
    // and 900 make 2.1, so 3.
    const auto diamonds = static_cast<int64_t>(std::ceil(double{static_cast<float>(grain + iron) / 1000}));
    return UpgradeCost{grain, iron, diamonds, getBuildingSeconds(next->getUpgradeTime())};
}

Ref<NeedResource> makeNeedResource(const Building& building) {
    const Buildings* next = getNextRow(building);
    if (next == nullptr) return nullptr;
    auto need = NeedResource::create();
    need->setType(building.getType());
    need->setBuildingId(building.getId());
    need->setLevel(building.getNextLevel());
    need->setGrain(next->getGrainRequire());
    need->setIron(next->getIronRequire());
    need->setName(next->getBuildingName());
    return need;
}
