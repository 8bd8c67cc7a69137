#pragma once

#include "buildings/UpgradeFlow.h"
#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class Buildings;
class GainLines;
class Label;
class UpgradeCosts;

/// The dialog that raises a building: what the next level brings, what it costs, and which queue would take it. It
/// closes by itself when the building is gone.
class BuildUpgradeLayer final : public Layer {
public:
    static Ref<BuildUpgradeLayer> create(const Ref<Building>& building) { return make<BuildUpgradeLayer>(building); }
    bool init(const Ref<Building>& building);

private:
    void addBuilding();
    void addEffect();
    void refreshUI();
    void showNews(const Buildings& level);

    Ref<Building> m_pBuilding;
    Ref<UpgradeFlow> m_pFlow;
    Node* m_pPanel = nullptr;
    Sprite* m_pLight = nullptr;
    Label* m_pLevel = nullptr;
    GainLines* m_pEffect = nullptr;
    UpgradeCosts* m_pCosts = nullptr;
};
