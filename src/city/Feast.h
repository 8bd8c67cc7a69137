#pragma once

#include <functional>

#include "engine/core/Geometry.h"

class Node;

/// Where people stand around a place.
struct Circle {
    float width;
    /// Of their pictures.
    float scale;
    std::function<bool(Point)> isFree;
};

/// Some of them build there, for so long.
void callBuilders(Node& place, const Circle& circle, float seconds);
/// Some come running and cheer; with each seed others.
void gatherPeople(Node& place, const Circle& circle, int seed);
/// Their pictures are there when they come.
void readPeopleAhead();
/// Ribbons and petals in the colours of the player's house fall through the window for so long; with each seed
/// elsewhere.
void throwPetals(Node& place, int seed, float seconds);
