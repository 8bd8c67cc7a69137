#pragma once

#include "sandbox/painter/buildings/Diorama.h"
#include "sandbox/painter/buildings/DioramaParts.h"

/// What surfaces are like: stones, tiles, straw, leaves, rafters.
namespace diorama {

/// How far rafters lie apart.
constexpr float kRafter = 4.2f;
/// How large the panes are that lead holds.
constexpr Size kPane{1.1f, 1.4f};

/// How far a cell of a pattern is from what lies around it, from -0.5 to 0.5.
float odd(float x, float y, int seed);
/// What a number has beyond the whole one below it.
float rest(float value);
/// Soft grains about as long as 1, from -0.5 to 0.5.
float grain(float x, float y, int seed);
/// Where a place lies on the surface that looks out there, along it and up.
Point unroll(Diorama::Place at, Diorama::Place out, float thick);
/// What a matter adds to the light on it.
float roughen(Diorama::Matter::Kind kind, Place at, Point flat);
/// Lead holds small panes of glass.
bool isLead(Point flat);
/// Between them and the laths on them.
bool isGap(Point flat);

}  // namespace diorama
