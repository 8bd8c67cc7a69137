#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"

class MissionPrimaryCfg;

/// The main line's mission: what is to be done, where, and what for.
class MissionMainLayer final : public Layer {
public:
    static Ref<MissionMainLayer> create() { return make<MissionMainLayer>(); }
    bool init() override;

private:
    void refresh();
    void addRewards(const MissionPrimaryCfg& mission);
    void callFinishMission();
    void callClickHyperLink();

    Node* m_pPanel = nullptr;
    /// What changes with the mission.
    Node* m_pPage = nullptr;
    MenuItem* m_pClaim = nullptr;
};
