#pragma once

#include <functional>

#include "engine/core/Geometry.h"

class Node;

/// People of the town come running to what is being built, in a circle so wide, and cheer after so many seconds. With
/// each seed others come. They only stand where it is free.
void gatherPeople(Node& place, float width, float wait, int seed, const std::function<bool(Point)>& isFree);
/// Their pictures are there when they come.
void readPeopleAhead();
/// Ribbons and petals in the colours of the player's house fall through the window, before the place, for so long.
void throwPetals(Node& place, float seconds);
