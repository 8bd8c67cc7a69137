/*
 * Turns touches into a choice among items. A touch takes the highlight from the chosen item and
 * lets it follow the finger; lifting makes the highlighted item the chosen one, cancelling gives
 * the highlight back. Both end in `finish`, without which `touchBegan` would refuse the next
 * touch.
 */
#include "uikit/widgets/RadioMenu.h"

#include "engine/touch/Touch.h"
#include "uikit/widgets/ListAround.h"

Ref<RadioMenu> RadioMenu::create(const MenuOptions& options) {
    auto menu = make<RadioMenu>();
    if (menu != nullptr) menu->setTouchPriority(options.priority);
    return menu;
}

void RadioMenu::setSelectedRadioItem(MenuItem* item) {
    if (MenuItem* chosen = getSelectedItem()) chosen->unselect();
    setSelectedItem(item);
    if (item != nullptr) item->select();
    // Otherwise the next `highlight` would unselect this item, if it was the one under the finger.
    m_pHighlighted = nullptr;
    lightUp();
}

// Runs after `select` and after the choice is stored, since it brightens whatever is chosen by
// then.
void RadioMenu::lightUp() {
    if (const MenuItem* chosen = getSelectedItem()) {
        for (const Ref<Node>& caption : chosen->getChildren()) caption->setOpacity(255);
    }
}

void RadioMenu::highlight(MenuItem* item) {
    if (MenuItem* before = m_pHighlighted.get()) before->unselect();
    m_pHighlighted = item;
    if (item != nullptr) item->select();
}

void RadioMenu::finish() {
    m_pHighlighted = nullptr;
    setApplyClick(true);
    setState(State::Waiting);
}

bool RadioMenu::touchBegan(const Touch& touch) {
    if (getState() == State::Tracking || !getApplyClick() || !isEnabled()) return false;
    MenuItem* item = getItemAt(touch);
    if (item == nullptr || item == getSelectedItem()) return false;
    setState(State::Tracking);
    setApplyClick(false);
    if (MenuItem* chosen = getSelectedItem()) chosen->unselect();
    highlight(item);
    return true;
}

void RadioMenu::touchMoved(const Touch& touch) {
    if (getState() != State::Tracking) return;
    // In a strip that scrolls a drag chooses nothing.
    if (touch.movedSinceStart().length() > Touch::kListTapLength && findListAround(*this) != nullptr) {
        return touchCancelled(touch);
    }
    // Between items the last one stays highlighted, and lifting the finger there still chooses it.
    MenuItem* item = getItemAt(touch);
    if (item != nullptr && m_pHighlighted.get() != item) highlight(item);
}

void RadioMenu::touchEnded(const Touch& touch) {
    if (getState() != State::Tracking) return;
    // Held until the end, so that the item outlives whatever its callback removes.
    const Ref<MenuItem> item = m_pHighlighted.lock();
    const bool isNew = item != nullptr && item != getSelectedItem();
    // One that refuses says why, and the other one stays chosen.
    if (isNew && !item->isEnabled()) {
        touchCancelled(touch);
        return item->activate();
    }
    if (isNew) setSelectedItem(item.get());
    lightUp();
    finish();
    // Comes last: the callback finds the new choice stored and the menu ready for touches.
    if (isNew) item->activate();
}

void RadioMenu::touchCancelled(const Touch&) {
    highlight(nullptr);
    if (MenuItem* chosen = getSelectedItem()) chosen->select();
    lightUp();
    finish();
}

void RadioMenu::setTouchEnabled(bool enabled) {
    Menu::setTouchEnabled(enabled);
    // A touch that was cut short must not leave the menu tracking.
    if (enabled) finish();
}
