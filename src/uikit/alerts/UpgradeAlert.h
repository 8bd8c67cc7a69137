#pragma once

#include <string>

#include "localdb/TextConfig.h"

class Building;

/// What is too low for another level; Text::None when nothing is.
Text findHindrance(const Building& building);
<<<<<<< HEAD
=======
/// The same in a few words, with the level that it takes.
std::string describeHindrance(const Building& building);
/// Whether the building may have another level. If not, the player is told what is too low.
bool checkUpgradeLevels(const Building& building);
>>>>>>> 7e153bc9 (What can't be done tells why inside its button, and where something is full or too long one reads by how much)
