#pragma once

#include <string>

#include "base/Names.h"

class City;

/// The player's city that stands on the node; null for other nodes.
City* findCityAt(int nodeId);

/// Who holds a node of the map now. Region maps observe "event_node_occupied" with one of these.
struct NodeOccupier {
    int nodeId = 0;
    /// Empty for nobody.
    std::string name;
    std::string alliance;
};
template <>
inline constexpr std::string_view kNoticesWith<NodeOccupier>[] = {"event_node_occupied"};
/// Tells the model and the maps.
void changeOccupier(const NodeOccupier& occupier);
/// The city on this node burns no longer.
void endBurning(int nodeId);
