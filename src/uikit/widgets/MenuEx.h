#pragma once

#include "engine/controls/Menu.h"

/// A menu inside a scroll view: it takes touches only where the view shows it.
class MenuEx final : public Menu {
public:
    static Ref<MenuEx> create(const MenuOptions& options = {});

    /// World coordinates. Without width or height every place counts.
    void setValidTouchRectArea(const Rect& area) { m_oValidArea = area; }
    bool touchBegan(const Touch& touch) override;

private:
    Rect m_oValidArea;
};

/// A menu in a list that the player drags: a tap counts only when the finger hardly moved.
class MenuExEx final : public Menu {
public:
    static Ref<MenuExEx> create(const MenuOptions& options = {});

    void touchEnded(const Touch& touch) override;
};
