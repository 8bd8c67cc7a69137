#pragma once

#include "model/world/ActionStart.h"
#include "model/world/Enemy.h"
#include "model/world/MarchInfo.h"
#include "model/world/Marching.h"
#include "protocol/VLProtocol.pb.h"

/// How far an action is.
enum ProcessStatus { kUnderWay = 0, kGoingHome = 1, kWaitingForBattle = 2, kBattling = 3, kSettled = 4 };

/// A march of one of the player's troops.
void read(const loginToCp_ActionInfo& entry, Marching& march);
/// What another lord does against the player.
void read(const loginToCp_ActionInfo& entry, ActionStart& action);
/// Another lord's march. Its speed is above 0.
void read(const getMarchInfo_MarchInfo& entry, MarchInfo& march);
void read(const loginToCp_HostilityInfo& entry, Enemy& enemy);
