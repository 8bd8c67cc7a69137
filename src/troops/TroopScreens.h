#pragma once

/// Makes the screens of troops known by their names.
void registerTroopScreens();
