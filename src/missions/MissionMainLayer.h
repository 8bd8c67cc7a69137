#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"

class MissionPrimaryLayer;

/// The missions: that of the main line, and those of the day.
class MissionMainLayer final : public Layer {
public:
    static Ref<MissionMainLayer> create() { return make<MissionMainLayer>(); }
    bool init() override;

    /// Null before it was shown.
    MissionPrimaryLayer* getPrimaryLayer() const { return m_pPrimary; }
    MenuItem* getReturnItem() const { return m_pReturn; }

private:
    MenuItem* m_pReturn = nullptr;
    MissionPrimaryLayer* m_pPrimary = nullptr;
};
