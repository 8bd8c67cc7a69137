#pragma once

#include <string>

#include "localdb/TextConfig.h"

class Building;

/// What is too low for another level; Text::None when nothing is.
Text findHindrance(const Building& building);
/// The same in a few words, with the level that it takes.
std::string describeHindrance(const Building& building);
