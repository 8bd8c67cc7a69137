#pragma once

#include <optional>

#include "map/NodeCache.h"

/// What is told of a node that the player taps: the server's record, or one made from the tables, with a name for what
/// has none. Nothing where there is nothing to tell.
std::optional<NodeCache::NodeInfo> getNodeRecord(int nodeId, const NodeCache::NodeInfo* known);

/// What the player knows of his own city before the server tells of the land around it.
NodeCache::NodeInfo getHomeRecord();
