#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/controls/MenuItem.h"

// What can be done on one map or in one city only stands at the window's left side, one below the other.

/// With a sign before its name; out of sight at first.
MenuItem* addSideButton(Node* layer, std::string_view name, std::string_view sign, const MenuItem::Call& act);
/// Shows them below the lord's portrait, in their order. Whatever the player earns later stands behind the others, so
/// that none ever moves away from below a thumb.
void showSideButtons(const std::vector<MenuItem*>& all, const std::function<bool(size_t)>& isThere);
