#pragma once

#include <functional>
#include <vector>

#include "engine/render/Bitmap.h"
#include "sandbox/painter/land/LandPieces.h"
#include "sandbox/painter/town/Settlement.h"

namespace scenery {

/// A plan of the player's land, 1280 by 1024, drawn in colours that tell something about each place.
class Chart {
public:
    explicit Chart(const std::function<void(Brush&)>& draw);
    /// From 0 to 1.
    struct Shares {
        float red;
        float green;
        float blue;
    };
    Shares at(Point place) const;

private:
    Bitmap m_oDrawn;
};

/// How high something rises is drawn in red, up to this.
inline constexpr float kHighest = 64;
uint32_t builtUpTo(float height);
/// The roofs of all houses among these, in red.
void drawRoofs(Brush& brush, const std::vector<settlement::Thing>& things);
/// The ground that people tread around them.
void drawYards(Brush& brush, const std::vector<settlement::Thing>& things, uint32_t color);

bool isTree(const settlement::Thing& thing);
/// Soft ones, on the ground that the trees are painted on next.
void shadeTrees(Brush& brush, const std::vector<settlement::Thing>& things);

/// The player's own land: calm greens, ripe corn and dark earth. So much of it is farmed, from -1 to 1.
land::Climate homeland(float farmed);

}  // namespace scenery
