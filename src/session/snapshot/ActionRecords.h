#pragma once

#include "model/world/ActionStart.h"
#include "model/world/Enemy.h"
#include "model/world/Marching.h"
#include "protocol/VLProtocol.pb.h"

/// A march of one of the player's troops.
void read(const loginToCp_ActionInfo& entry, Marching& march);
/// What another lord does against the player.
void read(const loginToCp_ActionInfo& entry, ActionStart& action);
void read(const loginToCp_HostilityInfo& entry, Enemy& enemy);
