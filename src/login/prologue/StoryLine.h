#pragma once

#include "localdb/TextConfig.h"

class Node;

/// What a scene of the story shows, in a sentence on a dark strip at the window's foot.
void addStoryLine(Node& scene, Text text);
