#include "actions/BattleTroopInfoScrollLayer.h"

#include <algorithm>

#include "base/NumberText.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/RowList.h"

namespace {

/// So many times the player's own population.
constexpr int kUncountable = 10;

}  // namespace

bool BattleTroopInfoScrollLayer::init(const Troops& troops, int ownPopulation, Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    m_vecTroops = troops;
    m_iOwnPopulation = ownPopulation;
    // What all do needn't be told of each.
    m_bTellsAction = std::ranges::any_of(troops, [&](const Ref<BattleTroopInfo>& troop) {
        return troop->getActionTypeName() != troops.front()->getActionTypeName();
    });
    std::vector<RowListOptions::Column> columns{{TranslateUI(Text::TroopColumn), m_bTellsAction ? 0.13f : 0.23f},
                                                {TranslateUI(Text::TroopNameColumn), m_bTellsAction ? 0.32f : 0.46f},
                                                {TranslateUI(Text::TroopSizeColumn), m_bTellsAction ? 0.47f : 0.66f}};
    if (m_bTellsAction) columns.push_back({TranslateUI(Text::TroopActionColumn), 0.68f});
    columns.push_back({TranslateUI(Text::TroopArrivalColumn), m_bTellsAction ? 0.88f : 0.85f});
    m_pList =
        RowList::addTo(this, {.columns = columns, .fill = {this, &BattleTroopInfoScrollLayer::fillRow}, .below = 0});
    if (m_pList == nullptr) return false;
    m_pList->reload(static_cast<int>(troops.size()));
    return true;
}

void BattleTroopInfoScrollLayer::fillRow(TableCell* row, int index) {
    const BattleTroopInfo& troop = *m_vecTroops[static_cast<size_t>(index)];
    const std::string& population = troop.getTroopPopulation();
    const bool isHidden = string2int64(population) > int64_t{kUncountable} * m_iOwnPopulation;
    std::vector<std::string> facts{troop.getTroopName(), asWritten(troop.getRoleName()), isHidden ? "???" : population};
    if (m_bTellsAction) facts.push_back(troop.getActionTypeName());
    facts.push_back(troop.getJoinTime());
    const std::vector<Label*> texts = m_pList->write(row, facts);
    if (!m_bTellsAction) return uiAddArms(row, troop.getRoleName(), 0.065f);
    const bool defends = troop.getActionTypeName() == TranslateUI(Text::Defend);
    uiAddSign(*texts[3], defends ? "emblem/shield.png" : "emblem/swords.png");
}
