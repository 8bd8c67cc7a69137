#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class Label;
class MenuItem;
class Sprite;

/// The strip on top of a building's screen: how it looks, its level, what it is for, and the way to the next level.
///
///     uiAddPage(this, {.title = TranslateUI(Text::TownHall), .board = Board::BelowStrip});
///     add(CompUpgradeLayer::create(m_pBuilding));
class CompUpgradeLayer final : public Layer {
public:
    static Ref<CompUpgradeLayer> create(const Ref<Building>& building) { return make<CompUpgradeLayer>(building); }
    bool init(const Ref<Building>& building);

private:
    void eventRefreshLevel();
    /// What it is for, and what is too low for its next level.
    void writePurpose();
    void callUpgrade();

    Ref<Building> m_pBuilding;
    Sprite* m_pHead = nullptr;
    Label* m_pLevel = nullptr;
    MenuItem* m_pUpgrade = nullptr;
    Node* m_pTexts = nullptr;
};
