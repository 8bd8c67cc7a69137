#pragma once

#include "engine/scene/Node.h"

// What lies over a battlefield, or goes through its air.

/// As large as the window. It is thickest between those who fight in front and all who stand far behind.
Ref<Node> createHaze(Color light);
/// It falls over a field, up to a share of the window's height.
struct Dusk {
    float top;
    float wait = 0;
    float seconds;
    uint8_t dark = 130;
};
void darkenSky(Node& field, const Dusk& dusk);
