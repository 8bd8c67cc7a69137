/*
 * Lists the troops of one side, a row for each, with a soldier's picture, names, size and time of
 * arrival. The fields are set before the list is reloaded, since the rows read them when they are
 * filled. Whether rows tell the action is settled once for the whole list.
 */
#include "actions/BattleTroopInfoScrollLayer.h"

#include <algorithm>

#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "uikit/TextLook.h"
#include "uikit/lists/RowList.h"
#include "uikit/people/Crest.h"
#include "uikit/people/TroopScene.h"

namespace {

/// So many times the player's own population.
constexpr int kUncountable = 10;
// Of a row.
constexpr float kManX = 0.085f;
// Centred on kManX, the soldier has room from 0.01 to 0.16 of the width, so he ends before the
// names begin at 0.175.
constexpr float kManWidth = 0.15f;
constexpr float kManHeight = 0.9f;
constexpr float kTroopNameX = 0.175f;
constexpr float kSizeX = 0.68f;
constexpr float kTimeX = 0.885f;
// Names that start at 0.175 end by 0.495, and a size centred on 0.68 starts at 0.52 or later.
constexpr float kColumnWidth = 0.32f;
constexpr float kUpper = 0.68f;
constexpr float kLower = 0.3f;

}  // namespace

bool BattleTroopInfoScrollLayer::init(const Troops& troops, int ownPopulation, int soldierType, Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    m_vecTroops = troops;
    m_iOwnPopulation = ownPopulation;
    m_iSoldierType = soldierType;
    // What all do needn't be told of each.
    m_bTellsAction = std::ranges::any_of(troops, [&](const Ref<BattleTroopInfo>& troop) {
        // An empty list never gets here, so front() is asked only where there is a first troop.
        return troop->getActionTypeName() != troops.front()->getActionTypeName();
    });
    m_pList = RowList::addTo(
        this,
        {.hasBar = false, .fill = {this, &BattleTroopInfoScrollLayer::fillRow}, .picture = "di004.png", .below = 0});
    if (m_pList == nullptr) return false;
    m_pList->reload(static_cast<int>(troops.size()));
    return true;
}

void BattleTroopInfoScrollLayer::fillRow(TableCell* row, int index) {
    const BattleTroopInfo& troop = *m_vecTroops[static_cast<size_t>(index)];
    const int64_t population = string2int64(troop.getTroopPopulation());
    // With 300 people of his own the player still reads 3000, but 3001 is hidden. The product is
    // taken in 64 bits, where it can't overflow.
    const bool isHidden = population > int64_t{kUncountable} * m_iOwnPopulation;
    const Size room{kManWidth * row->getWidth(), kManHeight * row->getHeight()};
    row->add(TroopScene::createSoldiers(m_iSoldierType, 1, room), {.at = row->at(kManX, 0.04f), .anchor = {0.5f, 0}});
    // An anchor of 0 starts the text at x, and 0.5 centres it there.
    const auto write = [row](const std::string& text, float x, float y, const TextStyle& look, float anchor = 0) {
        TextStyle style = look;
        style.maxWidth = kColumnWidth * row->getWidth();
        return row->add(Label::create(text, style), {.at = row->at(x, y), .anchor = {anchor, 0.5f}});
    };
    const std::string lord = asWritten(troop.getRoleName());
    write(asWritten(troop.getTroopName()), kTroopNameX, kUpper, {.font = "Title", .size = 32, .color = kOnPanel.value});
    write(m_bTellsAction ? lord + ", " + troop.getActionTypeName() : lord, kTroopNameX, kLower,
          {.size = 26, .color = kOnPanel.caption});
    const Label* size = write(isHidden ? "???" : troop.getTroopPopulation(), kSizeX, 0.5f,
                              {.font = "Title", .size = 40, .color = kOnPanel.value}, 0.5f);
    uiAddSign(*size, "emblem/people.png");
    // Whoever lives there has not come.
    if (troop.getJoinTime().empty()) return;
    write(troop.getJoinTime(), kTimeX, kUpper, {.font = "Title", .size = 28, .color = kOnPanel.value}, 0.5f);
    write(TranslateUI(Text::TroopArrivalColumn), kTimeX, kLower, {.size = 24, .color = kOnPanel.caption}, 0.5f);
}
