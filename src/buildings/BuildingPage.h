#pragma once

#include "buildings/UpgradeFlow.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/city/Building.h"

class Gain;
class Label;
class Sprite;
class UpgradeCosts;

/// The full screen of a building that does nothing but grow: a farm, a smelter, a house or the storage. It shows what
/// the building gives now and at its next level, what that costs, and which queue would take it. It closes by itself
/// when the building is gone.
class BuildingPage final : public Layer {
public:
    /// What the kinds of buildings differ in.
    struct Kind;

    /// Null for a building of another kind.
    static Ref<BuildingPage> create(const Ref<Building>& building) { return make<BuildingPage>(building); }
    bool init(const Ref<Building>& building);

private:
    /// Shows this building of the same kind from now on.
    void turnTo(const Ref<Building>& building);
    /// Large, with people at work, and its level on a ribbon.
    void addBuilding(Node* board);
    /// What it is for, or how full a storage is.
    void addPurpose(Node* rest, float height);
    void addStocks(Node* rest, float height);
    void eventRefreshUI();
    void showLevel();
    void writeOnRibbon(const std::string& text);
    void celebrate();
    void showYield();

    const Kind* m_pKind = nullptr;
    Ref<Building> m_pBuilding;
    Ref<UpgradeFlow> m_pFlow;
    std::string m_strShape;
    Sprite* m_pScene = nullptr;
    /// Null unless somebody is at work.
    Node* m_pWorks = nullptr;
    /// What the page tells of.
    int m_iLevel = 0;
    Sprite* m_pRibbon = nullptr;
    Label* m_pLevel = nullptr;
    Gain* m_pGain = nullptr;
    UpgradeCosts* m_pCosts = nullptr;
};
