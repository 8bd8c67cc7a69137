#pragma once

#include <string>

class WildNode;
class getMapInfo_NodeInfo;
struct MarchPlan;

/// The name and the coordinates of where a troop shall go: "Village(124,136)".
std::string getGoalText(const getMapInfo_NodeInfo& node);

/// The wild land that a troop shall go to; null where it goes elsewhere.
WildNode* findWildGoal(const MarchPlan& plan);
