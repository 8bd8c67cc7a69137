#include "uikit/MissionNeeds.h"

#include <algorithm>
#include <limits>

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/UpgradeCost.h"
#include "model/guide/OpenMission.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/SoldierTraining.h"
#include "uikit/Detour.h"
#include "uikit/alerts/UpgradeAlert.h"

namespace {

int64_t countPaid(const Soldier& soldier, const Supplies& supplies) {
    const auto divide = [](int64_t stock, int each) {
        return each > 0 ? std::max<int64_t>(stock, 0) / each : std::numeric_limits<int64_t>::max();
    };
    return std::min(divide(supplies.grain, soldier.getGrainCosts()), divide(supplies.iron, soldier.getIronCosts()));
}

}  // namespace

std::string foreseeMission(const Supplies& paid, const Building* raised) {
    const City* city = getMyCity();
    if (city == nullptr) return {};
    const Supplies held{city->getTotalGrain(), city->getTotalIron()};
    const Supplies left{held.grain - paid.grain, held.iron - paid.iron};
    for (const Ref<Soldier>& soldier : getSoldierArray(static_cast<int>(getMyHouse()), iTYPE_MILITARY_CAMP)) {
        const int64_t asked = countAskedSoldiers(*soldier);
        if (asked == 0) continue;
        const int64_t then = countPaid(*soldier, left);
        const bool isTaken = then < std::min(asked, countPaid(*soldier, held));
        return isTaken ? formatStr(TranslateUI(Text::ThenOnlySoldiers), then, asked) : "";
    }
    const Ref<MissionPrimaryCfg> row = findOpenMission("upgrade");
    const Building* asked = row != nullptr ? findAskedBuilding(*row) : nullptr;
    if (asked == nullptr || asked == raised || findHindrance(*asked) != Text::None) return {};
    const std::optional<UpgradeCost> cost = getUpgradeCost(*asked);
    const auto covers = [&cost](const Supplies& supplies) {
        return cost && supplies.grain >= cost->grain && supplies.iron >= cost->iron;
    };
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(asked->getType());
    if (kind == nullptr || !covers(held) || covers(left)) return {};
    return formatStr(TranslateUI(Text::ThenMissionLacks), kind->getBuildingName(), asked->getNextLevel());
}
