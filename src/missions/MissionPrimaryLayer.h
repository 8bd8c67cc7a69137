#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"

class MissionPrimaryCfg;

/// The main line's mission: what is to be done, where, and what for.
class MissionPrimaryLayer final : public Layer {
public:
    /// The function closes the page that it stands in.
    static Ref<MissionPrimaryLayer> create(Size size, const Callback<>& close) {
        return make<MissionPrimaryLayer>(size, close);
    }
    bool init(Size size, const Callback<>& close);

private:
    void refresh();
    /// A height in pixels as a fraction of the page.
    float up(float pixels) const;
    /// Below this height.
    void showProgress(float top, int wanted, int64_t done);
    void callFinishMission();
    void callClickHyperLink();

    Callback<> m_oClose;
    /// What changes with the mission.
    Node* m_pMission = nullptr;
    MenuItem* m_pClaim = nullptr;
};
