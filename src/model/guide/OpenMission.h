#pragma once

#include <string_view>

#include "localdb/rows/MissionPrimaryCfg.h"

class Building;

/// The main line's open mission, if this message fulfils it.
Ref<MissionPrimaryCfg> findOpenMission(std::string_view message);
/// What a mission wants to be raised next. Null where it doesn't stand yet.
const Building* findAskedBuilding(const MissionPrimaryCfg& mission);
