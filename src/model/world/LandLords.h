#pragma once

#include "engine/core/Callback.h"

/// Asks who the lords of the three lands are, what that brings them, and how their contest goes. When the function
/// hears that it has succeeded, LandZhuHouInfo tells it.
void refreshLandLords(const Callback<int>& answered);
