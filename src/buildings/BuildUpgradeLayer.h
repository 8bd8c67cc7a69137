#pragma once

#include "buildings/UpgradeFlow.h"
#include "engine/scene/Layer.h"
#include "localdb/Texts.h"
#include "model/city/Building.h"
#include "uikit/panels/LevelEffect.h"

class Label;
class OpenStage;
class Raising;
class Sprite;
class UpgradeCosts;

/// The dialog that raises a building: what the next level brings, what it costs, and which queue would take it. It
/// closes by itself when the building is gone.
class BuildUpgradeLayer final : public Layer {
public:
    static Ref<BuildUpgradeLayer> create(const Ref<Building>& building) { return make<BuildUpgradeLayer>(building); }
    bool init(const Ref<Building>& building);
    /// As if its button were tapped, for whoever has decided already.
    void upgrade() { m_pFlow->callUpgrade(); }

private:
    /// Shows this building from now on.
    void turnTo(const Ref<Building>& building);
    void refreshUI();
    /// What the next level is, and what it brings.
    void showLevel();
    /// It has got that level.
    void takeRaised();
    /// Masons put the new building up where it was promised, and its number lights up.
    void celebrate();
    void writeTitle(Text text);
    void finish();
    void tellRaised() const;
    /// Whoever has watched it once goes on to the next level at once.
    void goOn();
    /// The building as it will be, large before the rising sun, with what it is now at its feet.
    void showBuilding();
    /// What it is and what it will be, in great letters.
    void addLevels(int now, int next);
    void addGains(int now, int next);
    /// A card for each thing that the next level opens, below such a height.
    void addNews(const std::vector<LevelNews>& news, float top);

    Ref<Building> m_pBuilding;
    Ref<UpgradeFlow> m_pFlow;
    Node* m_pPanel = nullptr;
    OpenStage* m_pStage = nullptr;
    /// It is put up; hidden meanwhile.
    Sprite* m_pRaised = nullptr;
    /// Null once it stands.
    Raising* m_pRaising = nullptr;
    bool m_bHasWatched = false;
    /// What the window tells of.
    int m_iLevel = 0;
    Label* m_pNext = nullptr;
    /// All on the panel that changes with the level.
    Node* m_pFacts = nullptr;
    UpgradeCosts* m_pCosts = nullptr;
};
