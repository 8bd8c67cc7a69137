/*
 * A row of cards that scrolls sideways, with one chosen card, a text for an empty list and pale
 * frames for places still free. The table asks for its cells through callbacks; the caller's
 * options draw and answer them, while this class adds frame, light and sound. The chosen index is
 * the one truth about the light: cells read it when they are filled and whenever a press ends.
 */
#include "uikit/lists/CardList.h"

#include <utility>

#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Ground.h"
#include "uikit/widgets/MoreAround.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// The tag by which shine() finds the light. What the caller's fill adds to the cell itself must
// not use it.
constexpr int kLight = 1;
/// Between two cards.
constexpr float kGap = 8;
constexpr uint8_t kFreeOpacity = 70;

}  // namespace

Size CardList::measure(const char* frame) {
    const Size size = createGround(frame)->getContentSize();
    return {size.width + BMLayout::toUnits(kGap), size.height};
}

bool CardList::init(const CardListOptions& options) {
    m_oOptions = options;
    const Size card = measure(options.frame);
    if (!TableView::init({.size = {options.width, card.height},
                          .direction = Direction::Horizontal,
                          .cellSize = card,
                          .fill = {this, &CardList::fillFrame},
                          .touched = {this, &CardList::callCard},
                          .highlighted = {this, [this](int index) { shine(index, true); }},
                          .unhighlighted = {this, [this](int index) { shine(index, false); }}})) {
        return false;
    }
    m_pMore = MoreAround::addTo(*this);
    return true;
}

void CardList::setGround(const Color& color) {
    m_pMore->setGround(color);
}

void CardList::setNothing(std::string_view text) {
    m_pNothing = add(NamePlate::create(text, {.maxWidth = 0.8f * getWidth()}), {.at = at(0.5f, 0.5f)});
    m_pNothing->setVisible(getCount() == 0);
}

void CardList::reload(int count) {
    if (m_pNothing != nullptr) m_pNothing->setVisible(count == 0);
    TableView::reload(count);
    if (!m_oStrFree.empty()) showFree(count);
}

// Begins after the last card and stops at the first place that would cross the right edge: with
// frames of 100, a gap of 8 and a width of 400, places start at 0, 108 and 216, but not at 324.
void CardList::showFree(int count) {
    remove(m_pFree);
    m_pFree = add(Node::create(), {.z = -1});
    const Ref<Sprite> frame = createGround(m_oOptions.frame);
    const float width = frame->getWidth();
    const float step = width + BMLayout::toUnits(kGap);
    for (int i = count; i < m_iPlaces; ++i) {
        const float left = step * static_cast<float>(i);
        if (left + width > getWidth()) return;
        Sprite* place = m_pFree->add(createGround(m_oOptions.frame), {.at = {left + width / 2, getHeight() / 2}});
        place->setPassesOpacity(true);
        place->setOpacity(kFreeOpacity);
        place->add(Sprite::create(m_oStrFree), {.at = place->at(0.5f, 0.5f)});
    }
}

// An empty rectangle means that no place is free, or that none has been drawn yet.
Rect CardList::getFirstFree() const {
    const bool isThere = m_pFree != nullptr && !m_pFree->getChildren().empty();
    return isThere ? m_pFree->getChildren().front()->getBoundingBox() : Rect{};
}

// The new index is stored before the old light goes out, because shine() keeps the chosen card
// lit. Choosing the same card again leaves it lit.
void CardList::setChosen(int index) {
    const int before = std::exchange(m_iChosen, index);
    shine(before, false);
    shine(index, true);
}

void CardList::fillFrame(TableCell* frame, int index) {
    frame->add(Sprite::create(m_oOptions.frame), {.at = frame->at(0.5f, 0.5f)});
    m_oOptions.fill(frame, index);
    frame->add(createGround("SecondUIBG/bingkaxuanzhong.png"), {.at = frame->at(0.5f, 0.5f), .tag = kLight})
        ->setVisible(index == m_iChosen);
}

void CardList::callCard(int index) {
    AudioMgr::sharedInstance().musicButtonClick();
    m_oOptions.touched(index);
}

// Does nothing for a card that has no cell now; fillFrame() sets its light when it gets one.
void CardList::shine(int index, bool isOn) const {
    const TableCell* frame = getCell(index);
    if (frame != nullptr) frame->getChildByTag(kLight)->setVisible(isOn || index == m_iChosen);
}
