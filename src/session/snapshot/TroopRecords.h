/*
 * Declares the overloads of read that copy entries of the login reply into model objects.
 */
#pragma once

#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "protocol/VLProtocol.pb.h"

void read(const loginToCp_TrainingInfo& entry, Training& training);
void read(const loginToCp_TroopInfo_TeamInfo& entry, Team& team);
void read(const loginToCp_TroopInfo& entry, Troop& troop);
