#include "actions/BattleTroopInfoScrollLayer.h"

#include "base/NumberText.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "uikit/panels/Crest.h"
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
    m_pList = RowList::addTo(this, {.columns = {{TranslateUI(Text::TroopColumn), 0.13f},
                                                {TranslateUI(Text::TroopNameColumn), 0.32f},
                                                {TranslateUI(Text::TroopSizeColumn), 0.47f},
                                                {TranslateUI(Text::TroopActionColumn), 0.68f},
                                                {TranslateUI(Text::TroopArrivalColumn), 0.88f}},
                                    .fill = {this, &BattleTroopInfoScrollLayer::fillRow},
                                    .below = 0});
    if (m_pList == nullptr) return false;
    m_pList->reload(static_cast<int>(troops.size()));
    return true;
}

void BattleTroopInfoScrollLayer::fillRow(TableCell* row, int index) {
    const BattleTroopInfo& troop = *m_vecTroops[static_cast<size_t>(index)];
    const std::string& population = troop.getTroopPopulation();
    const bool isHidden = string2int64(population) > int64_t{kUncountable} * m_iOwnPopulation;
    const std::vector<Label*> texts =
        m_pList->write(row, {troop.getTroopName(), asWritten(troop.getRoleName()), isHidden ? "???" : population,
                             troop.getActionTypeName(), troop.getJoinTime()});
    const bool defends = troop.getActionTypeName() == TranslateUI(Text::Defend);
    uiAddSign(*texts[3], defends ? "emblem/shield.png" : "emblem/swords.png");
}
