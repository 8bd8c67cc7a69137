#pragma once

#include <array>

#include "engine/scene/Layer.h"
#include "model/shop/TreasureDraw.h"
#include "uikit/lists/TabbedScreen.h"

class TabPages;

/// The plaza: a wheel of the folk, one of the kingdom, and a place for wishes.
class RewardLayer final : public Layer, public TabbedScreen {
public:
    static Ref<RewardLayer> create() { return make<RewardLayer>(); }
    bool init() override;
    void showTab(int tab) override;

private:
    void fillPool(Pool pool, Node* page);
    void reqGetRewardInfo();
    void respGetRewardInfo(int status);
    void callHelp();
    /// Each tab tells how much waits there that costs nothing.
    void countFree();
    /// Nobody leaves a wheel that turns for another tab.
    void lockTabs(bool isLocked);
    /// Whoever can't turn the kingdom's wheel doesn't see it.
    bool isThere(int tab) const;
    int getPlace(int tab) const;

    bool m_bHasKingdom = true;
    TabPages* m_pTabs = nullptr;
    std::array<int, 3> m_arrFree{};
};
