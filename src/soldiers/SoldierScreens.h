#pragma once

/// Makes the screens of soldiers known by their names.
void registerSoldierScreens();
