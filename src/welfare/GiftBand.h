#pragma once

#include <string_view>

#include "engine/text/Label.h"

/// The band below the title of a scene with gifts: a great word, and below it what there is to say.
struct GiftBand {
    Node* plate;
    Label* title;
};
GiftBand addGiftBand(Node* panel, std::string_view title, std::string_view about);
