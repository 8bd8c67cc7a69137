#pragma once

#include <string>

class MissionPrimaryCfg;

/// Leads to the place where a mission is fulfilled, by the link of its row. From another scene it first leads to the
/// right one; the next call goes on from there.
void followMissionLink(int link);
/// Draws the building that a link leads to into the middle, in the city where it stands.
void showMissionPlace(int link);

/// The vista of the place that a link leads to.
std::string getMissionVista(int link);

/// The link of a mission; 0 when it has none. Where two kinds of buildings are asked for and the first is there, it
/// leads to the other.
int getMissionLink(const MissionPrimaryCfg& mission);
