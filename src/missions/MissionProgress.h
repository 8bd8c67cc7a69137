#pragma once

#include <cstdint>
#include <string>

class Mission;
class MissionPrimaryCfg;

/// How many of the things that a mission asks for are done.
struct DoneSteps {
    int64_t done = 0;
    int wanted = 1;
};
DoneSteps countDoneSteps(const Mission& mission, const MissionPrimaryCfg& row);

/// The same as " (20/30)"; empty where one is enough, or when it is fulfilled. Whoever has such soldiers already reads
/// that new ones are meant.
std::string describeProgress(const Mission& mission, const MissionPrimaryCfg& row);

/// The mission asks for a troop with its hero, and there is one without.
bool lacksOnlyHero(const MissionPrimaryCfg& row);
