#pragma once

#include "engine/controls/MenuItem.h"

class Slider;

/// Below a battle that a report tells of: the player stops it, or goes to any round.
class ReplayControls final : public Node {
public:
    struct Options {
        int lastRound;
        /// Elsewhere he can't touch them.
        bool isReport;
        MenuItem::Call pause;
        MenuItem::Call next;
        MenuItem::Call again;
        /// Hears to which round he goes.
        Callback<int> chosen;
    };
    static Ref<ReplayControls> create(const Options& options) { return make<ReplayControls>(options); }
    bool init(const Options& options);

    void showRound(int round);
    void showPaused(bool isPaused);
    /// Once it is over he can watch it again. The slider stays, in the middle of the empty bar: it leads back to any
    /// round.
    void showEnd(bool isOver);

private:
    MenuItem* addButton(const MenuItemLooks& looks, float x, const MenuItem::Call& act);

    MenuItem* m_pPause = nullptr;
    MenuItem* m_pNext = nullptr;
    Slider* m_pSlider = nullptr;
    /// In place of the others.
    MenuItem* m_pAgain = nullptr;
};
