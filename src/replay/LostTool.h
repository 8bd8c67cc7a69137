#pragma once

#include "engine/core/Callback.h"
#include "uikit/panels/HeroLook.h"

class Node;

struct ToolsWay {
    Point from;
    /// Where it comes down, if it does.
    Point to;
    /// In front of what it flies, and behind what all else falls that was in it.
    int order;
    int behind;
    /// It has come down.
    Callback<Node*> landed;
};
/// What somebody fought with is knocked out of his hand: it whirls up and sticks in the ground. A book, a potion and
/// their like fly away instead, and burst into what they were made of.
void loseTool(Node& stage, const HeroLook& loser, const ToolsWay& way);
