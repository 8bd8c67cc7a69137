#pragma once

#include "engine/controls/Menu.h"

class ScrollView;

/// A menu that may stand in a list: there it takes taps only where the list shows it, and leaves drags to the list.
class MenuEx final : public Menu {
public:
    static Ref<MenuEx> create(const MenuOptions& options = {});

    /// Takes touches nowhere else. World coordinates; without width or height every place counts.
    void setValidTouchRectArea(const Rect& area) { m_oValidArea = area; }

    void onEnter() override;
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    Rect m_oValidArea;
    /// The list around it, if any.
    const ScrollView* m_pList = nullptr;
};

/// A menu in a list that the player drags: a tap counts only when the finger hardly moved.
class MenuExEx final : public Menu {
public:
    static Ref<MenuExEx> create(const MenuOptions& options = {});

    void touchEnded(const Touch& touch) override;
};
