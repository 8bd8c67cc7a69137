/*
 * Shows a side's waiting teams as framed soldiers in a strip of cells, three of them in sight.
 * Show stores the teams with their looks before it reloads, since fillCard reads them from there,
 * and then moves the strip to the end where the next team stands.
 */
#include "replay/TeamQueue.h"

#include "uikit/BMLayout.h"
#include "uikit/people/ItemCards.h"

namespace {

constexpr const char* kFrame = "SecondUIBG/buduibingkuangs.png";
/// In sight.
constexpr int kPlaces = 3;
constexpr Size kCard{88, 112};
constexpr float kSize = 1.1f;

}  // namespace

bool TeamQueue::init(BattleSide side, Colours colours) {
    m_eSide = side;
    m_eColours = colours;
    const Size card = kCard * BMLayout::toUnits(kSize);
    return TableView::init({.size = {kPlaces * card.width, card.height},
                            .direction = Direction::Horizontal,
                            .cellSize = card,
                            .fill = {this, &TeamQueue::fillCard}});
}

void TeamQueue::show(const ItemPiece& side) {
    m_vecWaiting = getWaiting(side);
    for (ItemSimple& team : m_vecWaiting) team.soldierType = getLooks(side.roleName, team.soldierType, m_eColours);
    // One cell more than there are teams stays empty behind the last of them.
    reload(std::max(static_cast<int>(m_vecWaiting.size()) + 1, kPlaces));
    setOffset({m_eSide == BattleSide::Attack ? 0 : getWidth() - getContainer()->getWidth(), 0});
}

void TeamQueue::fillCard(TableCell* cell, int index) const {
    // Defenders are counted from the other end: of five cells for four teams, cell 4 holds the
    // next one and cell 0 stays empty.
    const auto place = static_cast<size_t>(m_eSide == BattleSide::Attack ? index : getCount() - 1 - index);
    if (place >= m_vecWaiting.size()) return;
    const ItemSimple& team = m_vecWaiting[place];
    Sprite* frame = cell->add(Sprite::create(kFrame), {.at = cell->at(0.5f, 0.5f), .scale = kSize});
    putIntoFrame(frame, getSoldierSprite(team.soldierType, team.count, false), 0.96f);
}
