#include "troops/TroopScreens.h"

void registerTroopScreens() {}
