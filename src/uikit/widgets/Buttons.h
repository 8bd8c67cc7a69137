#pragma once

#include "engine/controls/MenuItem.h"

class Label;

// What the buttons of all screens have in common.

/// Clicks, then acts.
Ref<MenuItem> makeButton(const MenuItemLooks& looks, const MenuItem::Call& act);
/// Writes in the middle of a button, in the place of what stood there; smaller where the words are too long. The size
/// is for a screen of 768 x 1024.
Label* setCaption(MenuItem* button, std::string_view text, float size = 26);
