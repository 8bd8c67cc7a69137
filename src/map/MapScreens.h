#pragma once

/// Makes the screens of the maps known by their names.
void registerMapScreens();
