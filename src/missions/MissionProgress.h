#pragma once

#include <string>

class Mission;
class MissionPrimaryCfg;

/// How many of what a mission asks for are done, as " (20/30)"; empty where one is enough, or when it is fulfilled.
std::string describeProgress(const Mission& mission, const MissionPrimaryCfg& row);
