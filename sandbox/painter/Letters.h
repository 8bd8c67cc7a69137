#pragma once

#include <cairo.h>

#include <string>

#include "engine/core/Geometry.h"

/// A line of letters, `kLetterHeight` high.
struct Letters {
    cairo_path_t* outline;
    Rect place;
};

inline constexpr int kLetterHeight = 100;

/// Each text's are looked for once, because fonts take long, and for all threads.
const Letters& lettersOf(const std::string& text);
