#pragma once

#include <set>
#include <vector>

#include "city/MenuEntries.h"
#include "engine/controls/Menu.h"
#include "localdb/TextConfig.h"

/// The buttons below the top bar: a column that grows with the main line's missions, and a row that tells what waits.
/// All of them are folded away behind one button, until the player looks for one of them.
class FeatureMenu final : public Menu {
public:
    static Ref<FeatureMenu> create() { return make<FeatureMenu>(); }
    bool init() override;

    /// While a newly earned button flies to its place.
    bool getLockStatus() const { return m_bLocked; }

private:
    bool isOpen() const { return m_bIsOpen; }
    void toggle();
    /// He has chosen, or is led elsewhere.
    void fold();

    struct Feature;
    static const Feature kFeatures[];

    MenuItem* addButton(const MenuItemLooks& looks, void (FeatureMenu::*act)(), Text name, int tag = kNoTag);
    void addColumn();
    void addRow();
    void addToggles();

    // Places.

    void arrange(bool slides);
    void arrangeColumn(bool slides);
    void arrangeRow(bool slides);
    void arrangeToggles();
    /// Puts a button at its place in sight, or behind the toggle.
    void put(MenuItem* button, bool isShown, Point place, bool slides) const;

    void refreshRow();
    /// Folded, the toggle calls for all behind it.
    void refreshGlows();
    /// What lies below the buttons is seen while the player looks for it.
    void refreshOpacity();
    void refreshMissions();
    void refreshBoss();
    void unlockCopies();

    // Taps.

    void callPulldownMenu();
    void callMission();
    void callCopy();
    void callNovice();
    void callGift();
    void callActivity();
    void callMsgPush();
    void callBossButton();
    void callMsgRechargeEvent();
    void callMsgFBBinding();
    void callMsgFansClub();
    void callMsgGameGrade();

    std::set<int> m_setUnlocked = getUnlockedEntries();
    std::vector<MenuItem*> m_vecColumn;
    std::vector<MenuItem*> m_vecAdvice;
    MenuItem* m_pMessages = nullptr;
    MenuItem* m_pBoss = nullptr;
    MenuItem* m_pRechargeEvent = nullptr;
    MenuItem* m_pFold = nullptr;
    MenuItem* m_pUnfold = nullptr;
    bool m_bIsOpen = false;
    bool m_bLocked = false;
    bool m_bSlides = false;
    int m_iHeld = 0;
    /// What waits in the activities.
    int m_iRewards = 0;
};
