#pragma once

#include "engine/scene/Node.h"
#include "model/city/Building.h"

class CrewSign;
class MenuItem;
class PriceRow;

/// What the next level of a building costs, whether the city has it, and how much it tires the builders.
class UpgradeCosts final : public Node {
public:
    /// The prices begin at the place on the panel; the builders stand below them.
    static UpgradeCosts* addTo(Node* panel, const Ref<Building>& building, Point place);
    bool init(const Ref<Building>& building, Point place, Size size);

    /// The button that raises the building tells what is missing, or what its mission would lack then.
    void setButton(MenuItem* upgrade);
    /// With the button. Nobody reads the next price while this level is celebrated.
    void show(bool isShown);
    /// The building is done: in the place of its button a tap leads to the next one.
    void leadTo(const Ref<Building>& next, const Callback<const Ref<Building>&>& turn);
    bool leadsOn() const { return m_bLeadsOn; }
    /// The building has another level.
    void refresh();

private:
    Ref<Building> m_pBuilding;
    PriceRow* m_pPrices = nullptr;
    CrewSign* m_pCrew = nullptr;
    MenuItem* m_pUpgrade = nullptr;
    /// Where the prices lie, on the button.
    Node* m_pLacking = nullptr;
    bool m_bIsCalling = true;
    bool m_bLeadsOn = false;
};
