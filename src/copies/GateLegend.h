#pragma once

#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

class CopyDataCfg;
class Node;

/// What the signs on the way through a zone mean, in one line: only of those that there are.
Ref<Node> createGateLegend(const std::vector<Ref<CopyDataCfg>>& gates, Size size);
