/*
 * Collects what a battle has brought in as a list of rewards. getFinds() takes props and equipment
 * from the report; getLoot() adds resources and exploit, drops what is empty and puts the prizes
 * in front. getFindName() looks up the words for a single find.
 */
#include "reports/Loot.h"

#include <algorithm>
#include <map>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/city/CityHelper.h"
#include "model/world/WildLoot.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/WildLook.h"
#include "uikit/outcomes/ReportResult.h"

Rewards getFinds(const battleEnd& report) {
    std::map<int, int> props;
    for (const auto& prop : report.propinfo()) props.emplace(prop.id(), prop.count());
    std::map<int, int> pieces;
    // The report lists pieces one by one: three of kind 7 become one find with count 3.
    for (const auto& piece : report.equipmentinfo()) ++pieces[piece.baseequipmentid()];
    Rewards finds;
    for (const auto& [id, count] : props) finds.push_back({id, count});
    for (const auto& [kind, count] : pieces) {
        // Kinds without a row are left out.
        if (rowsOf<BaseWeapon>().find(kind) != nullptr) finds.push_back({EquipmentReward{kind}, count});
    }
    return finds;
}

namespace {

/// What the map has promised comes first, or else what is rare.
bool isPrize(const battleEnd& report, const Reward& reward) {
    const int wildId = report.basewildid() % 1'000'000 / 1000;
    if (!isWildBand(wildId)) return std::holds_alternative<EquipmentReward>(reward.what);
    // Compares what it is, not how much, and goes by the hall level he has now.
    return reward.what == getWildPrize(wildId, report.basewildid() % 1000, CityHelper::getHallLevel()).what;
}

}  // namespace

Rewards getLoot(const battleEnd& report, const ReportResult& result) {
    Rewards loot = getFinds(report);
    for (const auto& [resource, amount] :
         {std::pair(RsType::Grain, result.grain), {RsType::Iron, result.iron}, {RsType::Exploit, result.exploit}}) {
        loot.push_back({resource, amount});
    }
    // getOutcome() counts what is left to see whether it is a single reward, so empty ones must
    // go.
    std::erase_if(loot, [](const Reward& reward) { return !isThere(reward); });
    // Stable, so that the order from above holds within both parts.
    std::ranges::stable_partition(loot, [&](const Reward& reward) { return isPrize(report, reward); });
    return loot;
}

std::string getFindName(const Reward& find) {
    if (const auto* piece = std::get_if<EquipmentReward>(&find.what)) {
        const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece->kind);
        return kind != nullptr ? kind->getName() : std::string();
    }
    // Resources are neither piece nor prop and get an empty name.
    const int* prop = std::get_if<int>(&find.what);
    const BaseProperty* row = prop != nullptr ? rowsOf<BaseProperty>().find(*prop) : nullptr;
    return row != nullptr ? row->getName() : std::string();
}
