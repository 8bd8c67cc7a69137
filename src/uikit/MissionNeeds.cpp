/*
 * Warns that paying for one thing would put the upgrade asked for by the open mission out of
 * reach. It compares the stock before and after the payment with the cost of that upgrade, and
 * speaks up when the first covers it and the second doesn't.
 */
#include "uikit/MissionNeeds.h"

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/UpgradeCost.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/OpenMission.h"
#include "uikit/alerts/UpgradeAlert.h"

std::string foreseeMission(const Supplies& paid, const Building* raised) {
    const City* city = getMyCity();
    if (city == nullptr) return {};
    const Supplies held{city->getTotalGrain(), city->getTotalIron()};
    const Supplies left{held.grain - paid.grain, held.iron - paid.iron};
    const Ref<MissionPrimaryCfg> row = findOpenMission("upgrade");
    const Building* asked = row != nullptr ? CityHelper::getAskedBuilding(*row) : nullptr;
    const bool fulfilsIt = raised != nullptr && row != nullptr && (raised == asked || asksForEither(*row));
    // A building that is hindered anyway loses nothing by the payment, so there is no warning.
    if (asked == nullptr || fulfilsIt || findHindrance(*asked) != Text::None) return {};
    const std::optional<UpgradeCost> cost = getUpgradeCost(*asked);
    const auto covers = [&cost](const Supplies& supplies) {
        return cost && supplies.grain >= cost->grain && supplies.iron >= cost->iron;
    };
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(asked->getType());
    // With 800 grain held and 500 needed, paying 400 leaves 400 and gives a warning, while paying
    // 200 leaves 600 and gives none. If even the 800 were too few, the payment wouldn't be to
    // blame.
    if (kind == nullptr || !covers(held) || covers(left)) return {};
    return formatStr(TranslateUI(Text::ThenMissionLacks), kind->getBuildingName(), asked->getNextLevel());
}
