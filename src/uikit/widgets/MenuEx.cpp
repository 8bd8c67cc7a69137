/*
 * Two menus that tell taps from the dragging of a list. One looks for a list around it on
 * entering, and drops its touch as soon as the finger travels too far; the other looks for none
 * and judges the distance when the finger lifts.
 */
#include "uikit/widgets/MenuEx.h"

#include <cmath>

#include "engine/touch/Touch.h"
#include "uikit/widgets/ListAround.h"

namespace {

// In a list that scrolls up and down the finger may slip further that way.
constexpr float kMostSideways = 50;
constexpr float kMostUpright = 100;

template <class T>
Ref<T> makeMenu(const MenuOptions& options) {
    auto menu = make<T>();
    if (menu != nullptr) menu->setTouchPriority(options.priority);
    return menu;
}

}  // namespace

Ref<MenuEx> MenuEx::create(const MenuOptions& options) {
    return makeMenu<MenuEx>(options);
}

void MenuEx::onEnter() {
    m_pList = findListAround(*this);
    // Inside a list the touch must also reach the list, or it couldn't be dragged by its buttons.
    setSwallowsTouches(m_pList == nullptr);
    Menu::onEnter();
}

bool MenuEx::touchBegan(const Touch& touch) {
    const bool hasArea = m_oValidArea.width > 0 && m_oValidArea.height > 0;
    if (hasArea && !m_oValidArea.contains(touch.location)) return false;
    if (m_pList != nullptr && !m_pList->containsWorldPoint(touch.location)) return false;
    return Menu::touchBegan(touch);
}

void MenuEx::touchMoved(const Touch& touch) {
    if (!isTracking()) return;
    if (m_pList != nullptr && touch.movedSinceStart().length() > Touch::kListTapLength) return stopTracking();
    Menu::touchMoved(touch);
}

void MenuEx::touchEnded(const Touch& touch) {
    // After stopTracking the end isn't passed on, so a drag presses nothing.
    if (isTracking()) Menu::touchEnded(touch);
}

Ref<MenuExEx> MenuExEx::create(const MenuOptions& options) {
    return makeMenu<MenuExEx>(options);
}

void MenuExEx::touchEnded(const Touch& touch) {
    const Point moved = touch.movedSinceStart();
    // 30 sideways and 80 upright is still a tap; 60 sideways is none.
    if (std::abs(moved.x) < kMostSideways && std::abs(moved.y) < kMostUpright) return Menu::touchEnded(touch);
    stopTracking();
}
