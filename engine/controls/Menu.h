#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/MenuItem.h"

struct MenuOptions {
    /// When the menu is asked for touches; lower numbers come first.
    int priority = Control::kPriority;
};

/// Lets the player tap its items, one at a time.
class Menu : public Control {
public:
    static Ref<Menu> create(const MenuOptions& options = {});
    bool init() override;

    /// Whether a finger is down on the menu.
    bool isTracking() const { return m_eState == State::Tracking; }

    /// One switch for all menus, so that a tap is handled once: a menu clears it while it tracks a touch. While it is
    /// clear, menus that have completed a touch refuse new ones; a touch that ends while it is set activates nothing.
    static bool getApplyClick() { return sm_bAvailable; }
    static void setApplyClick(bool available) { sm_bAvailable = available; }

    // Passed on to the items.
    void setOpacity(uint8_t opacity) override;
    void setColor(Color color) override;

    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    /// Its items are tapped, not the menu.
    Rect getTouchedPart() const override { return {}; }
    void onExit() override;

protected:
    // For menus that behave in another way.

    enum class State : uint8_t { Waiting, Tracking };

    /// The enabled, visible item that the touch is meant for; the one on top.
    MenuItem* getItemAt(const Touch& touch) const;
    MenuItem* getSelectedItem() const { return m_pSelectedItem; }
    /// Only remembers the item; showing it selected is the caller's choice.
    void setSelectedItem(MenuItem* item) { m_pSelectedItem = item; }
    State getState() const { return m_eState; }
    void setState(State state) { m_eState = state; }
    /// Ends the touch without activating anything.
    void stopTracking();
    void childrenChanged() override;

private:
    /// The same, enabled or not.
    MenuItem* findItemAt(const Touch& touch) const;
    void moveSelectionTo(MenuItem* item);

    static bool sm_bAvailable;

    MenuItem* m_pSelectedItem = nullptr;
    State m_eState = State::Waiting;
    bool m_bHasCompletedTouch = false;
};
