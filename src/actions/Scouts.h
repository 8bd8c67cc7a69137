#pragma once

#include "uikit/Missing.h"

/// What the player lacks for sending some. It leads to where scouts are trained, or to where a troop is formed of those
/// who are.
Missing missScouts();
