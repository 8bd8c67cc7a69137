#pragma once

#include "engine/scene/Node.h"
#include "model/city/UpgradeCost.h"
#include "uikit/panels/Frames.h"

class Label;

/// A line with what the next level of a building costs. What the city lacks is red, until it has it.
class UpgradeCosts final : public Node {
public:
    /// The caption's place on the panel, and where grain, iron and time stand in the line below it.
    struct Places {
        Point caption;
        float height;
        float columns[3];
    };
    static UpgradeCosts* addTo(Node* panel, const Ref<Building>& building, const Places& places, ValueLook look);
    bool init(const Ref<Building>& building, const Places& places, ValueLook look, Size size);

    /// The building has another level.
    void refresh();

private:
    void showLack();

    Ref<Building> m_pBuilding;
    UpgradeCost m_oCost{};
    ValueLook m_oLook;
    Label* m_pGrain = nullptr;
    Label* m_pIron = nullptr;
    Label* m_pTime = nullptr;
};
