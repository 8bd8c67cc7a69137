#pragma once

#include <string>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

/// The band below the title of a scene with gifts: a great word, and below it what there is to say.
struct GiftBand {
    Node* plate;
    Label* title;
};
/// The present that a page's scene is about, so many pixels above its middle. Its pictures are called like it.
Sprite* addPresent(Node* panel, const std::string& name, float up);
void openPresent(Sprite* present, const std::string& name, bool isOpen);

GiftBand addGiftBand(Node* panel, std::string_view title, std::string_view about);
