#pragma once

#include <string_view>

#include "engine/text/Label.h"

/// What a window of gifts shows: a scene as wide as the page, boards on which its gifts stand, and a band above them
/// with a great word on the left and what there is to say on the right.
struct GiftStage {
    // In fractions of the band.
    static constexpr float kHalf = 0.475f;

    Node* band;
    Label* title;
};
/// Buttons that the window has already lie below it.
GiftStage addGiftStage(Node* panel, std::string_view scene, std::string_view title, std::string_view about);
