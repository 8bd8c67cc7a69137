#pragma once

#include "engine/scene/Layer.h"

class BottomMenuItemLayer;
class Menu;
class Sprite;
struct BottomEntry;

/// The bar at the bottom of the cities and maps, which is the same on all of them: a line of the chat, and the entries
/// that the missions have earned, each at a place of its own. What can be done on one map only stands beside that map.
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

    BottomMenuItemLayer* getEntry(int id) const;
    BottomMenuItemLayer* addEntry(const BottomEntry& entry);
    /// From the middle of the window, where he sees it.
    Node* fly(const BottomEntry& unlocked);
    /// What isn't there yet.
    std::vector<const BottomEntry*> findEarned() const;
    /// What the missions have earned since the bar was built flies to its place when its turn comes.
    void unlockEarned();
    void refreshBadges();

    void callChat();

    Sprite* m_pBar = nullptr;
    Menu* m_pChat = nullptr;
    Node* m_pEntries = nullptr;
    Node* m_pTabs = nullptr;
    Node* m_pOrders = nullptr;
};
