#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;
namespace outdoors {
struct Air;
}

/// Open country in which men meet: sky, mountains and bare ground. Lengths are pixels.
namespace battlefield {

/// The hour of a battle, and its ground.
struct Ground {
    /// From above to the horizon.
    uint32_t sky[3];
    uint32_t light;
    /// How far it shines.
    float brightness;
    uint32_t lightOnHills;
    /// By day, and what lies in the shade.
    uint32_t hills[2];
    uint32_t far;
    uint32_t near;
    Ink grass;
    bool isNight = false;
};
/// As battles are numbered.
const Ground& groundOf(int number);

/// Fills the picture. The sun stands low, above the horizon.
struct View {
    const Ground& ground;
    float horizon;
    float sun;

    outdoors::Air getAir() const;
};
void paint(Brush& brush, const View& view);

}  // namespace battlefield
