#pragma once

#include "uikit/maps/BattleSides.h"

/// A battlefield as it is seen from its near edge. Places are told in the pixels of the widest screen: how far they are
/// beyond the middle of the field, as somebody of a side sees them who looks at his foe, and how far up from whoever
/// stands nearest.
struct Ground {
    /// Where the first ranks stand, as a share of the window's height.
    float feet = 0.15f;
    /// Of the room between the ranks: less where the ground ends soon.
    float depth = 1;
    /// How large people are seen: less where many fight.
    float closeness = 1;
    /// What is thrown up from it: an animation.
    const char* dust = kEarth;
    static constexpr const char* kEarth = "chuchang";
    static constexpr const char* kSnow = "powder";
    /// Where troops meet, and where hosts do.
    static constexpr float kOfTroops = 0.96f;
    static constexpr float kOfHosts = 0.8f;

    Point at(BattleSide side, Point place) const;
    /// Farther away all is smaller, and so it is where the ground ends soon.
    float getSize(float up) const;
    /// Of such a length in front.
    static float toUnits(float pixels);
    static constexpr float kWidth = 768;
};

/// Those who are farther away lie in the haze.
Color seenFrom(Color light, float up);
