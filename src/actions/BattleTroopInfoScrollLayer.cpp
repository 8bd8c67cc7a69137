#include "actions/BattleTroopInfoScrollLayer.h"

#include <algorithm>

#include "base/NumberText.h"
#include "base/ToInt.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/RowList.h"
#include "uikit/panels/TroopRow.h"

namespace {

/// So many times the player's own population.
constexpr int kUncountable = 10;
/// Of a row.
constexpr float kSizeY = 0.22f;

}  // namespace

bool BattleTroopInfoScrollLayer::init(const Troops& troops, int ownPopulation, int soldierType, Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    m_vecTroops = troops;
    m_iOwnPopulation = ownPopulation;
    m_iSoldierType = soldierType;
    // What all do needn't be told of each.
    m_bTellsAction = std::ranges::any_of(troops, [&](const Ref<BattleTroopInfo>& troop) {
        return troop->getActionTypeName() != troops.front()->getActionTypeName();
    });
    m_pList = RowList::addTo(
        this,
        {.hasBar = false, .fill = {this, &BattleTroopInfoScrollLayer::fillRow}, .picture = kTroopRow, .below = 0});
    if (m_pList == nullptr) return false;
    m_pList->reload(static_cast<int>(troops.size()));
    return true;
}

void BattleTroopInfoScrollLayer::fillRow(TableCell* row, int index) {
    const BattleTroopInfo& troop = *m_vecTroops[static_cast<size_t>(index)];
    const int64_t population = string2int64(troop.getTroopPopulation());
    const bool isHidden = population > int64_t{kUncountable} * m_iOwnPopulation;
    uiAddHost(row, troop.getTroopName(), m_iSoldierType, toInt(population));
    uiAddFact(row, kPlaceColumn, asWritten(troop.getRoleName()), m_bTellsAction ? troop.getActionTypeName() : "");
    uiAddFact(row, kStatusColumn, troop.getJoinTime(), TranslateUI(Text::TroopArrivalColumn));
    const Label* size =
        row->add(Label::create(isHidden ? "???" : troop.getTroopPopulation(), {.font = "Title", .size = 38}),
                 {.at = row->at(kPlaceColumn, kSizeY)});
    uiAddSign(*size, "emblem/people.png");
}
