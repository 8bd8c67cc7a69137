#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"

/// Something in a picture that moves a little in its place for as long as the picture is shown.
struct Stir {
    /// A flag flies from its pole, a cloth hangs from above, clouds and ships drift, a figure breathes, shifts its
    /// weight and looks around, and what glitters does so now and then. What rests keeps water and clouds behind it
    /// still. A figure's eyes blink, and an arm that it holds up waves, with what is in its hand. Beams wander around
    /// their sun, birds cross the sky, and snow falls.
    enum class Kind : uint8_t {
        Flag,
        Cloth,
        Flame,
        Smoke,
        Drift,
        Water,
        Lamp,
        Figure,
        Glitter,
        Sails,
        Rest,
        Eye,
        Arm,
        Beams,
        Birds,
        Snow
    };
    Kind kind;
    /// In shares of the picture from its upper left corner, as all places here.
    Rect place;
    /// Where it is held: a flag at its pole, a flame at its foot, a lamp at its hook, a figure in the middle
    /// of its head, an arm at its shoulder and an eye at one corner.
    Point root;
    /// An eye's other corner, and the tip of what an arm holds.
    Point end = {};

    friend bool operator==(const Stir&, const Stir&) = default;
};

/// What an artist's list beside a picture says, a line for each: "flag 0.1 0.2 0.15 0.1 0.1 0.2" are its kind, its
/// place and its root. Lines that say anything else are left out.
std::vector<Stir> readStirs(std::string_view list);
