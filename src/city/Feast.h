#pragma once

#include <functional>

#include "engine/core/Geometry.h"

class Node;

// People stand around a place, in a circle so wide, but only where it is free.

/// Some of them build there, for so long.
void callBuilders(Node& place, float width, float seconds, const std::function<bool(Point)>& isFree);
/// Some come running and cheer; with each seed others.
void gatherPeople(Node& place, float width, int seed, const std::function<bool(Point)>& isFree);
/// Their pictures are there when they come.
void readPeopleAhead();
/// Ribbons and petals in the colours of the player's house fall through the window for so long; with each seed
/// elsewhere.
void throwPetals(Node& place, int seed, float seconds);
