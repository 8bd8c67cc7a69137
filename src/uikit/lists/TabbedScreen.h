#pragma once

/// A screen that can be opened at one of its tabs, by their order.
class TabbedScreen {
public:
    virtual ~TabbedScreen() = default;
    virtual void showTab(int tab) = 0;
};
