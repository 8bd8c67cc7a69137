#pragma once

#include <string>

#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/city/Building.h"

class Label;

/// The strip on top of a building's screen: its icon, its level, what it is for, and the way to the next level.
///
///     uiAddPage(this, {.title = TranslateUI(Text::TownHall), .board = Board::BelowStrip});
///     add(CompUpgradeLayer::create(m_pBuilding));
class CompUpgradeLayer final : public Layer {
public:
    /// The button opens the dialog for upgrades, or does what is given here.
    static Ref<CompUpgradeLayer> create(const Ref<Building>& building, const MenuItem::Call& upgrade = {}) {
        return make<CompUpgradeLayer>(building, upgrade);
    }
    bool init(const Ref<Building>& building, const MenuItem::Call& upgrade);

    MenuItem* getMisUpgrade() const { return m_pUpgrade; }
    Sprite* getIcon() const { return m_pIcon; }

private:
    void addTexts(Node* panel, const std::string& description);
    void eventRefreshLevel();
    void callUpgrade();

    Ref<Building> m_pBuilding;
    MenuItem* m_pUpgrade = nullptr;
    Sprite* m_pIcon = nullptr;
    Label* m_pLevel = nullptr;
};
