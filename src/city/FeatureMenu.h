#pragma once

#include <set>
#include <vector>

#include "city/MenuEntries.h"
#include "engine/controls/Menu.h"

class NineSlice;

/// The buttons below the top bar: those that the main line's missions earn, and then those that tell what waits. All of
/// them are folded away behind one button, until the player looks for one of them.
class FeatureMenu final : public Menu {
public:
    static Ref<FeatureMenu> create() { return make<FeatureMenu>(); }
    bool init() override;

    /// While a newly earned button flies to its place.
    bool getLockStatus() const { return m_bLocked; }
    /// Whether a world point lies on the open menu.
    bool covers(Point place) const;
    /// The player has chosen, or looks elsewhere.
    void fold();

private:
    bool isOpen() const { return m_bIsOpen; }
    void toggle();

    void addEntries();
    void addToggles();

    // Places.

    bool isThere(int entry) const;
    void arrange(bool slides);
    /// Folded, the toggle tells when something new waits behind it.
    void showCounts();
    /// Whether more wait there than when the player last looked.
    bool isNew(int entry, int waiting) const;
    /// What so many entries lie on.
    void layGround(size_t entries);
    /// Puts a button at its place in sight, or behind the toggle.
    void put(MenuItem* button, bool isShown, Point place, bool slides) const;

    void refreshEntries();
    /// Folded, the toggle calls for all behind it.
    void refreshGlows();
    /// What lies below the buttons is seen while the player looks for it.
    void refreshOpacity();
    void refreshMissions();
    void refreshBoss();
    void welcomeCopies();
    void callPulldownMenu();

    std::set<int> m_setUnlocked = getUnlockedEntries();
    NineSlice* m_pGround = nullptr;
    /// In their order, in sight or not.
    std::vector<MenuItem*> m_vecEntries;
    /// Whose place each is in the open menu.
    std::vector<MenuItem*> m_vecPlaces;
    MenuItem* m_pBoss = nullptr;
    MenuItem* m_pFold = nullptr;
    MenuItem* m_pUnfold = nullptr;
    bool m_bIsOpen = false;
    bool m_bLocked = false;
    bool m_bSlides = false;
    int m_iHeld = 0;
};
