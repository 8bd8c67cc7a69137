#pragma once

#include <string>

#include "base/NodeType.h"
#include "localdb/TextConfig.h"

/// What a place is called that has no name of its own, or that of its wonder. Empty where there is no such place.
std::string getPlaceName(int nodeId, NodeType type);

/// A diamond ore's name by its worth, as an entry of the string pool; 0 for an ore that there isn't.
Text getOreName(int additionRate);
