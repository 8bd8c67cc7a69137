#pragma once

#include <string_view>

#include "localdb/rows/MissionPrimaryCfg.h"

/// The main line's open mission, if this message fulfils it.
Ref<MissionPrimaryCfg> findOpenMission(std::string_view message);
