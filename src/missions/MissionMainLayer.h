#pragma once

#include "engine/scene/Layer.h"
#include "uikit/lists/TabbedScreen.h"

class TabPages;

/// The missions: that of the main line, and those of the day.
class MissionMainLayer final : public Layer, public TabbedScreen {
public:
    static Ref<MissionMainLayer> create() { return make<MissionMainLayer>(); }
    bool init() override;
    void showTab(int tab) override;

private:
    /// What waits on each page.
    void showCounts();

    TabPages* m_pTabs = nullptr;
};
