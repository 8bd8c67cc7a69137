#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

class Label;

/// What is told of something great.
struct MomentWords {
    /// What has happened.
    std::string text;
    std::string name;
    /// What it brings.
    std::vector<std::string> facts;
    /// Small below that, as what it took.
    std::string note = {};
    /// Stands above the name, so high in the pixels of pictures; null where nothing does.
    Ref<Node> thing = {};
    float height = 0;
    /// So many seconds go by before the plate is there.
    float wait = 0;
};

/// What grows, as in "Attack 70 → 91", runs up to its last number after so many seconds.
void countUp(Label& line, const std::string& fact, float wait);

/// At the foot of the place where it happens: the text on a ribbon, and the rest on a framed plate below it. What it
/// brings is seen a little later.
void addMomentPlate(Node& place, const MomentWords& words);
