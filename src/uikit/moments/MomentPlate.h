#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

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

/// At the foot of the place where it happens: the text on a ribbon, and the rest on a framed plate below it. What it
/// brings is seen a little later.
void addMomentPlate(Node& place, const MomentWords& words);
