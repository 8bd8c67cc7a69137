#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "uikit/Things.h"

class BottomMenuItemLayer;
class Menu;
class MenuItem;
class ScrollView;
class Sprite;
struct BottomEntry;

/// The bar at the bottom of the cities and maps: a line of the chat, the way to the other root layers, and a menu that
/// scrolls.
class BottomBarLayer final : public Layer {
public:
    static Ref<BottomBarLayer> create() { return make<BottomBarLayer>(); }
    bool init() override;
    /// Only now is it known which root layer it belongs to.
    void onEnter() override;
    bool touchBegan(const Touch& touch) override;

    /// Opens the alliance or the friends, when they are unlocked.
    void openObjectLayerByMenuID(int id);

private:
    void addChat();
    void addArrows();
    void addMenu();
    void addSwitches(int rootTag);
    MenuItem* addSwitch(const char* picture, Point place, void (*act)(MenuItem*), Thing thing);
    void addSwitch(const char* picture, Point place, void (*act)(MenuItem*), Thing thing, Text name);
    void addWayToWorld(Point place);

    // The menu.

    BottomMenuItemLayer* getEntry(int id) const;
    BottomMenuItemLayer* addEntry(const BottomEntry& entry, float x);
    /// Wide enough for so many entries.
    void resizeMenu(size_t entries);
    float getEntryX(size_t place) const;
    /// Scrolls where that is needed; gives back where the entry will be seen.
    float showPlace(size_t place);
    /// From the middle of the window.
    void fly(const BottomEntry& unlocked, BottomMenuItemLayer* entry, float x);
    /// What the missions have earned since the bar was built.
    void unlockEarned();
    /// It flies to its place.
    void unlockBottomMenu(const BottomEntry& unlocked, size_t place);
    void refreshBadges();
    /// Shows where the menu goes on, and tells others where the entries lie to which gains fly.
    void refreshArrows();
    /// By all entries but one, to the left or to the right.
    void turnPage(int side);

    void callChat();

    Sprite* m_pBar = nullptr;
    Menu* m_pChat = nullptr;
    Menu* m_pSwitches = nullptr;
    ScrollView* m_pView = nullptr;
    /// On the left and on the right: grey, and with more to see.
    Node* m_pArrows[2][2] = {};
    std::vector<BottomMenuItemLayer*> m_vecEntries;
};
