/*
 * Routes one touch at a time to the items of a menu. touchBegan finds the topmost item under the
 * finger and claims the touch, touchMoved shifts the selection as the finger slides, and
 * touchEnded activates what is selected at that moment. All menus share one static switch, which
 * is cleared when tracking starts and set again by stopTracking.
 */
#include "engine/controls/Menu.h"

#include <utility>

#include "engine/scene/Stage.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/TouchDispatcher.h"

bool Menu::sm_bAvailable = true;

Ref<Menu> Menu::create(const MenuOptions& options) {
    auto menu = make<Menu>();
    if (menu != nullptr) menu->setTouchPriority(options.priority);
    return menu;
}

bool Menu::init() {
    if (!Control::init()) return false;
    setPlacedByAnchor(false);
    setContentSize(stage().size());
    return true;
}

void Menu::setOpacity(uint8_t opacity) {
    Control::setOpacity(opacity);
    for (const Ref<Node>& item : getChildren()) item->setOpacity(opacity);
}

void Menu::setColor(Color color) {
    Control::setColor(color);
    for (const Ref<Node>& item : getChildren()) item->setColor(color);
}

MenuItem* Menu::findItemAt(const Touch& touch) const {
    const std::vector<Ref<Node>>& children = getChildren();
    // The test comes before the decrement: with three children i runs 2, 1, 0, and an empty list
    // ends at once.
    for (size_t i = children.size(); i-- > 0;) {
        auto* item = dynamic_cast<MenuItem*>(children[i].get());
        if (item != nullptr && item->isVisible() && isTapped(*item, touch.location)) return item;
    }
    return nullptr;
}

MenuItem* Menu::getItemAt(const Touch& touch) const {
    MenuItem* item = findItemAt(touch);
    return item != nullptr && item->hearsTaps() ? item : nullptr;
}

bool Menu::touchBegan(const Touch& touch) {
    if (m_eState == State::Tracking) return false;
    if (!sm_bAvailable && m_bHasCompletedTouch) return false;
    MenuItem* item = findItemAt(touch);
    if (item == nullptr) return false;
    // What is off takes the tap all the same: it isn't meant for anything behind it.
    if (!isEnabled() || !item->hearsTaps()) return true;
    m_eState = State::Tracking;
    sm_bAvailable = false;
    moveSelectionTo(item);
    // An item that shows itself pressed may have switched the menu off, or removed it.
    if (!isRunning() || !isTouchEnabled() || !isEnabled()) stopTracking();
    return isTracking();
}

void Menu::moveSelectionTo(MenuItem* item) {
    if (item == m_pSelectedItem) return;
    if (m_pSelectedItem != nullptr) m_pSelectedItem->unselect();
    // Stored before select runs, so that childrenChanged finds the item if select takes it out of
    // the menu.
    m_pSelectedItem = item;
    if (item != nullptr) item->select();
}

void Menu::touchMoved(const Touch& touch) {
    if (isTracking()) moveSelectionTo(getItemAt(touch));
}

void Menu::touchEnded(const Touch& touch) {
    if (!isTracking()) return;
    moveSelectionTo(getItemAt(touch));
    // Holds the item, since stopTracking clears the selection and the callback may remove the
    // item.
    const Ref<MenuItem> item(m_pSelectedItem);
    // Read before stopTracking, which sets the switch again and would make this false every time.
    const bool fires = !sm_bAvailable;
    stopTracking();
    m_bHasCompletedTouch = true;
    if (fires && item != nullptr) item->activate();
}

void Menu::touchCancelled(const Touch& /*touch*/) {
    stopTracking();
}

void Menu::stopTracking() {
    // Without this, a menu that tracks nothing would set the switch while another menu's touch
    // still needs it clear.
    if (!isTracking()) return;
    moveSelectionTo(nullptr);
    m_eState = State::Waiting;
    sm_bAvailable = true;
}

void Menu::childrenChanged() {
    Control::childrenChanged();
    // A selected item that left the menu is forgotten, but tracking goes on, so the finger can
    // still select another.
    if (m_pSelectedItem == nullptr || m_pSelectedItem->getParent() == this) return;
    std::exchange(m_pSelectedItem, nullptr)->unselect();
}

void Menu::onExit() {
    touches().cancel(this);
    Control::onExit();
}
