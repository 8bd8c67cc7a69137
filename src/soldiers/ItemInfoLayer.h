#pragma once

#include "engine/scene/Layer.h"
#include "model/battle/SoldierCard.h"

class Soldier;

/// The card of a soldier kind or a wall defence: what one of them can do, what strengthens him where he is met, and, in
/// the camp and on the wall, what he costs.
class ItemInfoLayer final : public Layer {
public:
    static Ref<ItemInfoLayer> create(const SoldierCard& card) { return make<ItemInfoLayer>(card); }
    bool init(const SoldierCard& card);

private:
    struct Line;
    struct Section;

    void addSoldier(const Soldier& soldier, const SoldierCard& card);
    void addDefence(const Soldier& soldier, float rate);
    /// Gives back the height below its last line.
    float addSection(const Soldier& soldier, const Section& section, float top);
    void addCosts(const Soldier& soldier, float rate);

    Node* m_pPanel = nullptr;
    float m_fLine = 0;
};
