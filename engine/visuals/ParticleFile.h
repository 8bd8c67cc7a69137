#pragma once

#include <optional>
#include <string_view>

#include "engine/render/Texture.h"

/// A value that differs from particle to particle, by at most its spread.
struct Varying {
    float value = 0;
    float spread = 0;
};

/// How particles look at the start or the end of their life. Parts of the colour run from 0 to 1.
struct ParticleLook {
    Varying size;
    Varying spin;
    Varying red;
    Varying green;
    Varying blue;
    Varying alpha;
};

/// What a particle .plist says. Lengths are in units, angles in degrees, counter-clockwise from the right.
struct ParticleFile {
    Ref<Texture> texture;
    int count = 0;
    /// Seconds for which new particles come; for ever when negative.
    float duration = -1;
    Varying life;
    Varying x;
    Varying y;
    Varying angle;
    Varying speed;
    Point gravity;
    Varying radialAcceleration;
    Varying tangentialAcceleration;
    ParticleLook start;
    /// A size below 0: as at the start.
    ParticleLook end;
    bool additive = false;

    /// None, and a log line, when the file or its picture is missing.
    static std::optional<ParticleFile> read(std::string_view file);
};
