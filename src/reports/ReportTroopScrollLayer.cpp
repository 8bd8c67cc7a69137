/*
 * Shows the troops of both sides in one table, each side below its title. init copies the report
 * and takes both lists, reload then fixes the heights, and fillRow builds a row from its index.
 * init and fillRow must agree on which side comes first, or titles would land in rows measured for
 * troops.
 */
#include "reports/ReportTroopScrollLayer.h"

#include <numeric>

#include "engine/render/Sprite.h"
#include "reports/ReportSumTitleLayer.h"
#include "reports/ReportTroopInfoLayer.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

// The first number is that of the upper side, which in a scouting is the defenders. With 3 and 2
// troops there are 7 rows, with titles at 0 and 4.
std::vector<float> getHeights(size_t attackers, size_t defenders) {
    const float title = createGround("SecondUIBG/liebiaotaitou.png")->getHeight();
    std::vector<float> heights(attackers + defenders + 2, createGround("SecondUIBG/di004.png")->getHeight());
    heights[0] = heights[attackers + 1] = title;
    return heights;
}

}  // namespace

float ReportTroopScrollLayer::getWholeHeight(const ReportTroops& troops) {
    const std::vector<float> heights =
        getHeights(troops.getTroops(BattleSide::Attack).size(), troops.getTroops(BattleSide::Defence).size());
    return std::accumulate(heights.begin(), heights.end(), 0.0f);
}

bool ReportTroopScrollLayer::init(const ReportTroops& troops, bool isReaderAttacking, Size size) {
    // The rows of troops point to this copy and not to the caller's report, so it must stay in
    // place while they exist.
    m_oTroops = troops;
    m_bReaderAttacks = isReaderAttacking;
    m_vecAttackers = troops.getTroops(BattleSide::Attack);
    m_vecDefenders = troops.getTroops(BattleSide::Defence);
    loadPanels();
    if (!TableView::init({.size = size, .fill = {this, &ReportTroopScrollLayer::fillRow}})) return false;
    const bool isScouting = troops.isScouting();
    reload(getHeights((isScouting ? m_vecDefenders : m_vecAttackers).size(),
                      (isScouting ? m_vecAttackers : m_vecDefenders).size()));
    MoreBelow::addSignedTo(*this);
    return true;
}

void ReportTroopScrollLayer::fillRow(TableCell* row, int index) {
    const auto place = static_cast<size_t>(index);
    // Whoever sends scouts wants to know whom they have seen.
    const BattleSide first = m_oTroops.isScouting() ? BattleSide::Defence : BattleSide::Attack;
    const TroopList& above = first == BattleSide::Attack ? m_vecAttackers : m_vecDefenders;
    const TroopList& below = first == BattleSide::Attack ? m_vecDefenders : m_vecAttackers;
    const size_t secondTitle = above.size() + 1;
    const auto addTitle = [this, row](BattleSide side) {
        row->add(ReportSumTitleLayer::create(side, getColours(side), m_oTroops.getSum(side, m_bReaderAttacks)),
                 {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    };
    if (place == 0) return addTitle(first);
    if (place == secondTitle) return addTitle(other(first));
    // Leaves out the titles: with 3 troops above, row 3 is above[2] and row 5 is below[0].
    const Ref<TroopX>& troop = place < secondTitle ? above[place - 1] : below[place - secondTitle - 1];
    const BattleSide side = place < secondTitle ? first : other(first);
    row->add(ReportTroopInfoLayer::create(troop, getColours(side), m_oTroops),
             {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
}
