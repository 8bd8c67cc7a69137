#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Node.h"
#include "model/city/Building.h"

/// A row of the seminary: what a technology brings now and at its next level, and the way there.
class TechItemLayer final : public Node {
public:
    /// The button does what is given here. Null for a technology that the tables lack.
    static Ref<TechItemLayer> create(int techId, const Building& seminary, const MenuItem::Call& research) {
        return make<TechItemLayer>(techId, seminary, research);
    }
    bool init(int techId, const Building& seminary, const MenuItem::Call& research);

private:
    void addName(const std::string& name);
    /// Of the next level.
    void addCost(int techId);
    MenuItem* addButton(int unlockLevel, const MenuItem::Call& research);

    /// Of the technology, and of the seminary, which it can't outgrow.
    int m_iLevel = 0;
    int m_iLimit = 0;
};
