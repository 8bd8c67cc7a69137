#pragma once

/// Makes the screens of buildings known by their names.
void registerBuildingScreens();
