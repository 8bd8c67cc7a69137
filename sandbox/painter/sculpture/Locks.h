#pragma once

#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

/// -1 for what is on our left, and 1 on our right.
inline constexpr std::array kBothSides{-1.0f, 1.0f};

/// No hair grows within this ball.
inline constexpr Vector kFace{0, 0.8f, 9.5f};
inline constexpr Vector kFaceSize{9.5f, 7.9f, 7.7f};

/// So far above a bald head, where one looks from its middle. Told as a ball is round: its top is at {0, 1, 0}.
Vector aboveSkull(const Vector& towards, float high);

/// Hairs that run together softly through all places and end in a tip.
struct Lock {
    std::vector<Vector> through;
    /// Half of what it measures where it is largest.
    float width = 2.2f;
    float thick = 1;
    /// How broad it begins, as a share of that.
    float root = 0.5f;
    /// It narrows towards its tip: the higher, the later.
    float taper = 3;
    /// How far rough hairs stand out of it, which takes its gleam.
    float rough = 0.1f;
    /// From nearby single hairs are seen that leave it; from afar they would flicker.
    bool isNear = false;
    /// Where its broad side looks to; away from the head unless it is told.
    Vector front = {};
};

/// Paints a lock on a body of its own, so that each stands out from the others.
void lock(Sculpture& sculpture, const Place& place, const Ink& ink, const Lock& lock);

/// Hair somewhere on a surface.
struct Combed {
    /// How far it is from a hair that runs through the middle, in centimetres.
    float across = 0;
    /// From the root at 0 to the tip at 1.
    float along = 0;
    Vector way;
    /// Away from the surface.
    Vector front{0, 0, 1};
    /// How far rough hairs stand out, which takes their gleam.
    float rough = 0.1f;
};

/// Parts it into strands, which are dark between each other and lighter towards their tips.
void comb(Stuff& stuff, const Combed& hair, const Ink& ink, float seed);

/// How densely hairs grow above the face: from 0 on its bare skin to 1. Single ones stand before all others.
float hairline(const Vector& at);

/// Fine strands across something, from 0 between them to 1.
float strand(float across, float seed);

}  // namespace sculpture
