#pragma once

#include "localdb/TextConfig.h"

class Building;

/// What is too low for another level; Text::None when nothing is.
Text findHindrance(const Building& building);
