#include "replay/ReplayScreens.h"

void registerReplayScreens() {}
