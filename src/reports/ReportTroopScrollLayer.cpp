#include "reports/ReportTroopScrollLayer.h"

#include "engine/render/Sprite.h"
#include "reports/ReportSumTitleLayer.h"
#include "reports/ReportTroopInfoLayer.h"
#include "uikit/panels/PanelParts.h"

bool ReportTroopScrollLayer::init(const ReportTroops& troops, bool isReaderAttacking, Size size) {
    m_oTroops = troops;
    m_bReaderAttacks = isReaderAttacking;
    m_vecAttackers = troops.getTroops(BattleSide::Attack);
    m_vecDefenders = troops.getTroops(BattleSide::Defence);
    loadPanels();
    const Ref<Sprite> title = Sprite::create("SecondUIBG/liebiaotaitou.png");
    const Ref<Sprite> row = Sprite::create("SecondUIBG/di004.png");
    if (title == nullptr || row == nullptr) return false;
    if (!TableView::init({.size = size, .fill = {this, &ReportTroopScrollLayer::fillRow}})) return false;
    std::vector<float> heights(m_vecAttackers.size() + m_vecDefenders.size() + 2, row->getHeight());
    heights[0] = heights[m_vecAttackers.size() + 1] = title->getHeight();
    reload(std::move(heights));
    return true;
}

void ReportTroopScrollLayer::fillRow(TableCell* row, int index) {
    const auto place = static_cast<size_t>(index);
    const size_t secondTitle = m_vecAttackers.size() + 1;
    const auto addTitle = [this, row](BattleSide side) {
        row->add(ReportSumTitleLayer::create(side, m_oTroops.getSum(side, m_bReaderAttacks)),
                 {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    };
    if (place == 0) return addTitle(BattleSide::Attack);
    if (place == secondTitle) return addTitle(BattleSide::Defence);
    const Ref<TroopX>& troop =
        place < secondTitle ? m_vecAttackers[place - 1] : m_vecDefenders[place - secondTitle - 1];
    row->add(ReportTroopInfoLayer::create(troop, m_oTroops), {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
}
