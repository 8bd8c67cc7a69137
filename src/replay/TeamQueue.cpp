#include "replay/TeamQueue.h"

#include "engine/actions/Actions.h"

namespace {

constexpr const char* kFrame = "SecondUIBG/buduibingkuangs.png";
/// In sight.
constexpr int kPlaces = 3;
/// Of the frame's own size.
constexpr float kSize = 1.36f;
constexpr float kStep = 0.75f;

}  // namespace

bool TeamQueue::init(BattleSide side, Colours colours) {
    m_eSide = side;
    m_eColours = colours;
    m_oCard = Sprite::create(kFrame)->getContentSize() * kSize;
    if (!TableView::init({.size = {kPlaces * m_oCard.width, m_oCard.height},
                          .direction = Direction::Horizontal,
                          .cellSize = m_oCard,
                          .fill = {this, &TeamQueue::fillCard}})) {
        return false;
    }
    return true;
}

void TeamQueue::show(const ItemPiece& side) {
    m_vecWaiting = getWaiting(side);
    for (ItemSimple& team : m_vecWaiting) team.soldierType = getLooks(side.roleName, team.soldierType, m_eColours);
    stopAllActions();
    reload(std::max(static_cast<int>(m_vecWaiting.size()) + 1, kPlaces));
    leaveFree(1, 0);
}

void TeamQueue::moveUp(float wait) {
    run(sequence(delay(wait), call({this, [this] { leaveFree(m_iFree - 1, kStep); }})));
}

void TeamQueue::leaveFree(int places, float seconds) {
    m_iFree = places;
    const float front = m_eSide == BattleSide::Attack ? 0 : getWidth() - getContainer()->getWidth();
    setOffset({front + forward(m_eSide, static_cast<float>(places) * m_oCard.width), 0}, seconds);
}

void TeamQueue::fillCard(TableCell* cell, int index) const {
    const int place = m_eSide == BattleSide::Attack ? index : getCount() - 1 - index;
    const auto waiting = static_cast<size_t>(place) - 1;
    if (place == 0 || waiting >= m_vecWaiting.size()) return;
    const ItemSimple& team = m_vecWaiting[waiting];
    Sprite* frame = cell->add(Sprite::create(kFrame), {.at = cell->at(0.5f, 0.5f), .scale = kSize});
    putIntoFrame(frame, getSoldierSprite(team.soldierType, team.count, false), 0.96f);
}
