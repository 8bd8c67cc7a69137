#pragma once

#include <string_view>
#include <vector>

#include "engine/controls/MenuItem.h"

// What can be done on one map or in one city only stands at the window's left side, one below the other.

/// With a sign before its name; out of sight at first.
MenuItem* addSideButton(Node* layer, std::string_view name, std::string_view sign, const MenuItem::Call& act);
/// One that comes into sight takes the highest free place below the lord's portrait. There it stays while others go:
/// no button moves away from below a thumb.
void showSideButton(const std::vector<MenuItem*>& all, MenuItem* button, bool isShown);
