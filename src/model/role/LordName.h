#pragma once

#include <string>

#include "model/ModelTypes.h"

/// A name for a new lord; the same seed draws the same one. Nothing when there is none to draw.
std::string drawLordName(SexType sex, unsigned seed);
