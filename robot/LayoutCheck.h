#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/Bitmap.h"
#include "robot/Sight.h"

struct LayoutOptions {
    /// What is meant to overlap, to stick out or to be small, with all that lies inside it.
    std::vector<Sight> except = {};
};

/// Looks at the screen in front as a careful player would, and tells what is wrong with its layout.
class LayoutCheck {
public:
    explicit LayoutCheck(LayoutOptions options);
    /// A line for each fault.
    std::string getFaults() const { return m_oStrFaults; }

private:
    /// Something on the screen, in the order in which it is drawn. Places are the world's.
    struct Thing {
        Node* node;
        Rect place;
        /// Where it must lie to be seen, now or after it was scrolled.
        Rect room;
        /// What can be seen of it now.
        Rect shown;
        /// How much a text stands out from its ground.
        std::optional<float> contrast;
    };

    void collect(Node& node, Rect room, Rect clip);
    void checkText(size_t index);
    void checkButton(size_t index);
    /// Whether neighbours leave it the place that a finger needs.
    void checkFinger(const Thing& button);
    void checkOverlaps();
    /// Whether each caption comes before what it names, also where words are read from the right.
    void checkReading();
    /// What lies in front and hides the middle of a thing, from its left to its right.
    const Node* findCover(size_t index) const;
    /// The plate, badge or panel that a text stands on.
    const Thing* findPlate(size_t text) const;
    bool isMeant(const Node& node) const;
    void report(const Node& node, const std::string& fault);

    LayoutOptions m_oOptions;
    Bitmap m_oWindow;
    std::vector<Thing> m_vecThings;
    std::vector<size_t> m_vecTexts;
    std::string m_oStrFaults;
};
