#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

class BuildSprite;

/// Says on a ribbon what has grown, before its roof or above it: it stays in the window, wherever the map glides. It
/// belongs to a node at the building's foot.
class GrownName final : public Node {
public:
    struct Line {
        std::string text;
        /// In the window, whatever the scale of the map.
        float size;
        bool isGain = false;
    };
    /// The first line is the lowest.
    static Ref<GrownName> create(BuildSprite& place, const std::vector<Line>& lines, bool isOnTop = false) {
        return make<GrownName>(place, lines, isOnTop);
    }
    /// On top of the window it hides nothing that stands around the building.
    bool init(BuildSprite& place, const std::vector<Line>& lines, bool isOnTop);
    void onEnter() override;

private:
    void follow();

    Weak<BuildSprite> m_pPlace;
    bool m_bIsOnTop = false;
};
