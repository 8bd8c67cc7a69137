/*
 * Declares how the login's role entry fills the player's role.
 */
#pragma once

#include "model/role/Role.h"
#include "protocol/VLProtocol.pb.h"

void read(const loginToCp_RoleInfo& entry, Role& role);
