#pragma once

#include "engine/scene/Node.h"
#include "uikit/maps/BattleSides.h"

// What lies over a battlefield, or goes through its air.

/// As large as the window. It is thickest between those who fight in front and all who stand far behind.
Ref<Node> createHaze(Color light);
/// Like a dusk, up to a share of the window's height.
void darkenSky(Node& field, float top, float wait, float seconds);
/// What a horn does, until it reaches the other side. Nobody sees it where its picture is missing.
struct Blast {
    static constexpr float kSeconds = 0.4f;

    BattleSide side;
    Point lips;
    int order;
};
void blowHorn(Node& above, const Blast& blast);
