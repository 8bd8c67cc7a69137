#pragma once

#include "engine/scene/Node.h"
#include "model/city/Building.h"
#include "uikit/TextLook.h"

class Label;
class MenuItem;
class PriceRow;

/// What the next level of a building costs, whether the city has it, and what it means for the builders: they build at
/// once and rest later.
class UpgradeCosts final : public Node {
public:
    /// The prices begin at the place on the panel; what the builders do stands below them.
    static UpgradeCosts* addTo(Node* panel, const Ref<Building>& building, Point place, ValueLook look);
    bool init(const Ref<Building>& building, Point place, ValueLook look, Size size);

    /// The button that raises the building tells what is missing.
    void setButton(MenuItem* upgrade);
    /// With the button. Nobody reads the next price while this level is celebrated.
    void show(bool isShown);
    /// The building has another level.
    void refresh();

private:
    Ref<Building> m_pBuilding;
    ValueLook m_oLook;
    PriceRow* m_pPrices = nullptr;
    Label* m_pWork = nullptr;
    MenuItem* m_pUpgrade = nullptr;
};
