#pragma once

#include "buildings/LevelEffect.h"
#include "buildings/UpgradeFlow.h"
#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class UpgradeCosts;
class Vista;

/// The dialog that raises a building: what the next level brings, what it costs, and which queue would take it. It
/// closes by itself when the building is gone.
class BuildUpgradeLayer final : public Layer {
public:
    static Ref<BuildUpgradeLayer> create(const Ref<Building>& building) { return make<BuildUpgradeLayer>(building); }
    bool init(const Ref<Building>& building);

private:
    void addBuilding();
    void refreshUI();
    /// The building as it is, and beside it what the next level opens, or else what it will look like, if that changes.
    void showLooks(const std::vector<LevelNews>& news);
    /// What it is and what it will be, in great letters.
    void addLevels(int now, int next, Point place);
    void showNews(const std::vector<LevelNews>& news);

    Ref<Building> m_pBuilding;
    Ref<UpgradeFlow> m_pFlow;
    Node* m_pPanel = nullptr;
    Sprite* m_pLight = nullptr;
    Vista* m_pVista = nullptr;
    /// What is written on the vista, and the building's next looks.
    Node* m_pLooks = nullptr;
    /// What the next level brings.
    Node* m_pGains = nullptr;
    UpgradeCosts* m_pCosts = nullptr;
};
