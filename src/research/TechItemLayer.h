#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Node.h"
#include "engine/text/Label.h"
#include "model/city/Building.h"
#include "research/TechLook.h"

/// A row of the seminary: a technology before the place where it helps, what it brings now and at its next level, and
/// the way there.
class TechItemLayer final : public Node {
public:
    /// The button does what is given here. Null for a technology that the tables lack.
    static Ref<TechItemLayer> create(int techId, const Building& seminary, Size size, const MenuItem::Call& research) {
        return make<TechItemLayer>(techId, seminary, size, research);
    }
    bool init(int techId, const Building& seminary, Size size, const MenuItem::Call& research);

private:
    /// Or what it still needs.
    void addButton(int techId, int unlockLevel, const MenuItem::Call& research);
    /// Above the button.
    void addCosts(int techId);
    /// On the right, in the place of the button.
    void writeAside(const std::string& text, TextStyle style, float height);

    /// Of the technology, and of the seminary, which it can't outgrow.
    int m_iLevel = 0;
    int m_iLimit = 0;
};
