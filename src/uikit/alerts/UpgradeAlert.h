#pragma once

#include "localdb/TextConfig.h"

class Building;

/// What is too low for another level; Text::None when nothing is.
Text findHindrance(const Building& building);
/// Whether the building may have another level. If not, the player is told what is too low.
bool checkUpgradeLevels(const Building& building);
