#pragma once

#include "localdb/TextConfig.h"

class Node;

/// What a scene of the story shows, in a sentence on a dark strip at the window's foot.
void addStoryLine(Node& scene, Text text);

/// The lower part of a picture, up to this share of it, sinks into the dark, for what is written there.
void addNightBelow(Node& scene, float share);
