#pragma once

#include <string_view>

#include "engine/text/Label.h"

/// The band below the title of a scene with gifts: a great word on the left, and what there is to say on the right.
struct GiftBand {
    // In fractions of the band.
    static constexpr float kHalf = 0.475f;

    Node* plate;
    Label* title;
};
GiftBand addGiftBand(Node* panel, std::string_view title, std::string_view about);
