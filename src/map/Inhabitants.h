#pragma once

#include "base/NodeType.h"

class OpenStage;

/// Beside a place of the region map stand some of those who are there: villagers wave to their own lord and
/// stand ready against all others, and rebels laugh.
void addInhabitants(OpenStage& stage, NodeType place, bool isPlayers);
