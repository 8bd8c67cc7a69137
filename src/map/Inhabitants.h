#pragma once

#include "base/NodeType.h"

class OpenStage;

/// Beside a place of the region map stand some of those who are there: villagers wave to whoever may protect them, and
/// rebels laugh at him.
void addInhabitants(OpenStage& stage, NodeType place);
