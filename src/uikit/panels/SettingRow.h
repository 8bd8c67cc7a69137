#pragma once

#include <string_view>

#include "engine/controls/MenuItem.h"

class Sprite;

// Rows of a page, each with an emblem and a caption. The height is a fraction of the page. Where there is room they are
// so many times as tall, with larger letters.

/// The caption with a hint below it, and room for a button at the end. Gives back the hint, which may change.
Label* uiAddSettingRow(Node* page, std::string_view emblem, std::string_view caption, std::string_view hint,
                       float height, float tall = 1);
/// Something that can be switched on and off: a row with an emblem, what it is, and a box at the end. The hint
/// below the caption tells what comes of it. Gives back the mark in the box.
Sprite* uiAddSetting(Node* page, std::string_view emblem, std::string_view caption, float height,
                     const MenuItem::Call& act, std::string_view hint = {}, float tall = 1);
