/*
 * Lays pages side by side in a horizontal scroll view and brings it to rest on a whole page when a
 * touch ends or is cancelled. Only that way calls m_oTurned; turnTo called from outside stays
 * silent.
 */
#include "missions/HelpPager.h"

#include <algorithm>
#include <cmath>

namespace {

/// Of a page: whoever drags it further turns it.
constexpr float kEnoughToTurn = 0.2f;
constexpr float kTurnSeconds = 0.3f;

}  // namespace

bool HelpPager::init(Size page, int count, const Callback<int>& turned) {
    if (!ScrollView::init({.size = page, .direction = Direction::Horizontal, .bounces = false})) return false;
    getContainer()->setContentSize({static_cast<float>(count) * page.width, page.height});
    m_oTurned = turned;
    m_iPages = count;
    return true;
}

void HelpPager::turnTo(int page) {
    // Needs at least one page, or the upper bound would lie below 0.
    m_iPage = std::clamp(page, 0, m_iPages - 1);
    setOffset({-static_cast<float>(m_iPage) * getWidth(), 0}, kTurnSeconds);
}

void HelpPager::touchEnded(const Touch& touch) {
    ScrollView::touchEnded(touch);
    checkScrollViewOffset();
}

void HelpPager::touchCancelled(const Touch& touch) {
    ScrollView::touchCancelled(touch);
    checkScrollViewOffset();
}

void HelpPager::checkScrollViewOffset() {
    const float position = -getOffset().x / getWidth();
    const auto current = static_cast<float>(m_iPage);
    float page = std::round(position);
    if (position < current - kEnoughToTurn) page = std::floor(position);
    // With pages 600 wide and page 1 open, an offset of -750 is position 1.25, beyond 1.2, and
    // leads to page 2; -690 is 1.15 and goes back to 1.
    if (position > current + kEnoughToTurn) page = std::ceil(position);
    turnTo(static_cast<int>(page));
    m_oTurned(m_iPage);
}
