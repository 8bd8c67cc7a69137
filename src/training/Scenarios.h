#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "training/WarGround.h"

class WarGuideLayer;

/// One thing that happens in a lesson.
using Deed = std::function<void(WarGuideLayer&)>;
using Deeds = std::vector<Deed>;

/// Which place the player has to tap for the lesson to go on.
struct Target {
    enum Kind { Nothing, City, AnyLand, Land } kind = Nothing;
    Point cell{};
};

/// What happens when the lesson comes to this step, and what it then waits for.
struct Step {
    Deeds deeds;
    Target target = {};
};

struct Scenario {
    /// How the land looks at the beginning.
    Deeds opening;
    /// After the last one the lesson is over.
    std::vector<Step> steps;
};

const Scenario& getScenario(WgType type);
