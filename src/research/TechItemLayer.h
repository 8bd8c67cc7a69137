#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Node.h"
#include "engine/text/Label.h"
#include "model/city/Building.h"
#include "uikit/people/TechLook.h"

/// A row of the seminary: a technology before the place where it helps, what it brings now and at its next level, and
/// the way there.
class TechItemLayer final : public Node {
public:
    struct Options {
        Size size;
        /// The best one to research now is told of on a large card, with what it takes.
        bool isNext = false;
        /// He has researched since he came: it stays where it is, and praises nothing any more.
        bool isOver = false;
        /// The player has never seen it: it shines.
        bool isNew = false;
        /// The best one is researched by a tap, as all is told of it. The others open a window first.
        MenuItem::Call research;
        MenuItem::Call open;
    };
    /// Null for a technology that the tables lack.
    static Ref<TechItemLayer> create(int techId, const Building& seminary, const Options& options) {
        return make<TechItemLayer>(techId, seminary, options);
    }
    bool init(int techId, const Building& seminary, const Options& options);

private:
    /// Or what it still needs.
    void addButton(int techId, int unlockLevel, const Options& options);
    /// Side by side, above the button.
    void addCosts(int techId, bool isNext);
    /// On the right, in the place of the button.
    void writeAside(const std::string& text, TextStyle style, float height);

    /// Of the technology, and of the seminary, which it can't outgrow.
    int m_iLevel = 0;
    int m_iLimit = 0;
};
