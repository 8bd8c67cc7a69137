#pragma once

#include "engine/controls/Menu.h"

/// Tabs and options: one item is chosen and stays highlighted. A tap on it does nothing.
class RadioMenu final : public Menu {
public:
    static Ref<RadioMenu> create(const MenuOptions& options = {});

    /// Chooses an item without running its callback.
    void setSelectedRadioItem(MenuItem* item);
    MenuItem* getSelectedRadioItem() const { return getSelectedItem(); }

    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void setTouchEnabled(bool enabled) override;

private:
    void highlight(MenuItem* item);
    void finish();
    /// Captions are dim while an item is pressed; that of the chosen one is not.
    void lightUp();

    /// The item under the finger; only while a touch lasts.
    Weak<MenuItem> m_pHighlighted;
};
