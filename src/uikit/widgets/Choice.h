#pragma once

#include <vector>

#include "engine/controls/MenuItem.h"

/// One of several answers, for a RadioMenu: a tile with a picture above its name, also for menus that choose nothing.
/// The chosen one is amber.
Ref<MenuItem> makeTile(std::string_view picture, std::string_view caption, Size size, const MenuItem::Call& chosen);
/// Tiles that stand together have letters of one size.
void evenTiles(const std::vector<MenuItem*>& tiles);
