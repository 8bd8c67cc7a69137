#pragma once

#include <string>

#include "uikit/Supplies.h"

class Building;

/// What the open mission would lack once so much is paid for something else, in a few words; empty where it could be
/// done as before. Raising the building that it asks for takes nothing from it.
std::string foreseeMission(const Supplies& paid, const Building* raised = nullptr);
