#pragma once

#include "engine/core/Geometry.h"
#include "uikit/people/HeroLook.h"

class Node;

/// What is knocked off somebody whirls up, and is gone as soon as it comes down.
struct Flight {
    static constexpr float kSeconds = 0.8f;

    Point from;
    Point top;
    Point to;
    int order;
    float height;
};
void fling(Node& stage, const std::string& picture, const Flight& flight);
/// A book, a potion and their like burst into what they are made of, which comes down like snow.
void spill(Node& stage, const HeroLook& owner, Point from, int order);
