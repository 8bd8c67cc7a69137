#pragma once

#include <string>

class getMapInfo_NodeInfo;

/// The name and the coordinates of where a troop shall go: "Village(124,136)".
std::string getGoalText(const getMapInfo_NodeInfo& node);
