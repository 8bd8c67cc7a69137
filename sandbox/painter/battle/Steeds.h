#pragma once

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/sculpture/Sculpture.h"

class Brush;

/// Riders of a natural build, seen from the side and near, who look to the right.
namespace steed {

struct Rider {
    enum Tool : uint8_t { Spear, Banner };
    enum class Pace : uint8_t {
        Stands,
        /// Towards us.
        Gallops,
        /// While he lifts up his weapon.
        Rears,
        /// At a walk, in triumph, and with the next step.
        Walks,
        Steps,
        /// Against a foe.
        Charges
    };

    /// Of his cloak and his horse's cloth.
    const Ink& cloth;
    Tool tool;
    /// The number of a hero's picture; others are soldiers.
    int hero = 0;
    Pace pace = Pace::Stands;
    /// Which one of the soldiers: they differ, and so do their horses.
    int neighbour = 0;
};

/// The horse stands in 100 by 100 units; the rider reaches 15 above them, and his banner 60.
void ride(Brush& brush, const Rider& rider, const sculpture::Light& light = {});

}  // namespace steed
