#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Node.h"
#include "model/city/Building.h"
#include "research/TechLook.h"

/// A tile of the seminary's board: what a technology brings now and at its next level, and the way there.
class TechItemLayer final : public Node {
public:
    /// The button does what is given here. Null for a technology that the tables lack.
    static Ref<TechItemLayer> create(int techId, const Building& seminary, Size size, const MenuItem::Call& research) {
        return make<TechItemLayer>(techId, seminary, size, research);
    }
    bool init(int techId, const Building& seminary, Size size, const MenuItem::Call& research);

private:
    /// With its level.
    void addEmblem(int techId);
    void addGain(const std::string& name, const TechGain& now, const TechGain& next);
    /// Of the next level.
    void addCost(int techId);
    /// Or what it still needs.
    void addButton(int techId, int unlockLevel, const MenuItem::Call& research);

    /// Of the technology, and of the seminary, which it can't outgrow.
    int m_iLevel = 0;
    int m_iLimit = 0;
    /// Beside the emblem.
    float m_fTextX = 0;
};
