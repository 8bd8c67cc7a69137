#pragma once

#include "uikit/Detour.h"

class MissionPrimaryCfg;

/// Whether the main line's mission can be done now, and where to go if not. Whoever leads the player asks this first:
/// nobody points at a closed door.
Detour findDetour(const MissionPrimaryCfg& mission);
/// The same for the main line's open mission.
Detour findDetour();
