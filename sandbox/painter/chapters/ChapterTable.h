#pragma once

#include <array>
#include <vector>

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/land/LandPlot.h"

namespace chapters {

using Thing = void (*)(Brush&);

/// What its gates are named after, or what its master's home needs around it.
struct Landmark {
    Thing thing;
    /// In cells.
    Point foot;
    /// In widths of the ground.
    float size;
};

/// Small things that stand here and there, between two depths of the water: land is below 0.
struct Scatter {
    Thing thing;
    int count;
    float size;
    float from;
    float to;
    /// Too tall to look out from behind something else.
    bool isTall = false;
};

/// What tells a chapter's ground from the region map's.
struct Tint {
    /// Whose rocks and crops it has.
    int land = 2;
    /// From damp to dry.
    std::array<uint32_t, 3> country;
    Ink leaves;
    float firs = 0.5f;
    land::Slope water{0x6fc0d8, 0x2f7fa8};
    uint32_t shore = 0xc8b57a;
    Ink road{0xeed7a4, 0xd0b27a, 0x4f3a20};
    Terrain::Light light{0x988c6e, 0x3e4656};
    Ink rock{0xd6cbb4, 0x9a8d7a, 0x453d35};
    float farmed = -1;
};

/// A chapter of the copies: the land that it lies in, and the way through it.
struct Chapter {
    Tint tint;
    /// In cells of the ground. Its way leads past the gates, as the tables tell; the last one is the master's.
    land::Lie lie;
    /// Of what stands at a gate, in widths of the ground.
    float size = 0.225f;
    /// Of the master's home.
    float home = 0.42f;
    std::vector<Landmark> landmarks = {};
    std::vector<Scatter> scatters = {};
    /// Beside the way, where no sun shines.
    bool hasLamps = false;
    /// It burns, or has burnt.
    bool isSmouldering = false;
};

/// So many pixels of the painted ground.
inline constexpr float kCell = 50;

/// Numbers count from 1; for others there is the nearest one.
const Chapter& getChapter(int number);

land::Climate getClimate(const Tint& tint);

}  // namespace chapters
