#pragma once

#include "engine/core/Object.h"

/// Something that happens to a node over time.
class Action : public Object {};
