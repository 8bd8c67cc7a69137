#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

/// Something that can't get any better.
struct Triumph {
    struct Worth {
        const char* sign;
        std::string text;
    };

    /// What it is about, as a picture.
    Ref<Node> thing;
    /// On a ribbon below it.
    std::string text;
    /// What it has come to, side by side.
    std::vector<Worth> worths;
    /// Of their letters: numbers alone can be larger.
    float worthSize = 24;
    /// Gold ones in an arc above the thing.
    int stars = 0;
    /// Above it, where the stage is high and there are no stars.
    std::string name = {};
};

/// Shows it large on a stage, in the place of what could be done about it. The place is a fraction of the panel's size.
Node* uiAddTriumph(Node* panel, const Triumph& triumph, const Rect& place);
