#pragma once

#include <string>

class MissionPrimaryCfg;
struct Detour;

/// Leads to the place where a mission is fulfilled, by the link of its row. Whatever is open closes.
void followMissionLink(int link);
/// The same, but whoever leaves the page there by its own way out is back at the page that he has open now.
void visitMissionPlace(int link);
/// Leads to where the player does what comes first. What he comes from stays open behind a page that opens here.
void runErrand(const Detour& detour);
/// What began in another scene goes on in this one.
void goOnToMission();
/// Draws the building that a link leads to into the middle, in the city where it stands.
void showMissionPlace(int link);

/// The link of a daily mission; 0 when it has none.
int getDailyLink(int missionId);

/// The vista of the place that a link leads to.
std::string getMissionVista(int link, std::string_view shape);

/// The same as a small picture.
std::string getMissionSign(int link);

/// What a button says that leads there.
std::string describeWay(int link);

/// The link of a mission; 0 when it has none. Where two kinds of buildings are asked for and the first is there, it
/// leads to the other.
int getMissionLink(const MissionPrimaryCfg& mission);
/// To where the mission itself is done, whatever comes first.
int getOwnLink(const MissionPrimaryCfg& mission);
/// What is to be done for the mission, as a small picture.
std::string getMissionSign(const MissionPrimaryCfg& mission);
