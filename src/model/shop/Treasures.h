#pragma once

#include <optional>

#include "model/ModelTypes.h"

// Some props stand for one of the lord's treasures: they have a picture and words of their own, and never lie in his
// bag.

/// Nothing for a usual prop.
std::optional<RsType> getTreasureOf(int prop);
/// 0 for other resources.
int getPropOf(RsType treasure);
