#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"

/// In a text that is read from the right, Left and Right change places.
enum class Align : uint8_t { Left, Center, Right };
enum class AlignY : uint8_t { Top, Center, Bottom };

struct TextStyle {
    std::string font = "Helvetica";
    /// Like the pixels of a picture: divided by the stage's content scale factor, so that texts keep their size to the
    /// pictures around them.
    float size = 24;
    Color color = kWhite;
    /// Width 0 never wraps; height 0 grows with the text.
    Size box{0, 0};
    Align align = Align::Center;
    AlignY alignY = AlignY::Top;
    /// A text that would be wider gets smaller letters: words are longer in some languages. 0 sets no limit.
    float maxWidth = 0;
};
