#pragma once

#include <string>

#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/city/Building.h"

class Label;
class Vista;

/// What the strip is made of: the building in its country, or paper where the board below has room for a larger vista.
enum class StripGround : uint8_t { Country, Paper };

/// The strip on top of a building's screen: how it looks, its level, what it is for, and the way to the next level.
///
///     uiAddPage(this, {.title = TranslateUI(Text::TownHall), .board = Board::BelowStrip});
///     add(CompUpgradeLayer::create(m_pBuilding));
class CompUpgradeLayer final : public Layer {
public:
    /// The button opens the dialog for upgrades, or does what is given here.
    static Ref<CompUpgradeLayer> create(const Ref<Building>& building, StripGround ground = StripGround::Country,
                                        const MenuItem::Call& upgrade = {}) {
        return make<CompUpgradeLayer>(building, ground, upgrade);
    }
    bool init(const Ref<Building>& building, StripGround ground, const MenuItem::Call& upgrade);

    MenuItem* getMisUpgrade() const { return m_pUpgrade; }
    /// On paper only.
    Sprite* getIcon() const { return m_pIcon; }

private:
    void addOnCountry(const Vista& country, const std::string& description);
    void addOnPaper(Node* paper, const std::string& description);
    void eventRefreshLevel();
    void callUpgrade();

    Ref<Building> m_pBuilding;
    MenuItem::Call m_oUpgrade;
    MenuItem* m_pUpgrade = nullptr;
    Sprite* m_pIcon = nullptr;
    Label* m_pLevel = nullptr;
};
