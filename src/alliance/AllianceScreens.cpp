#include "alliance/AllianceScreens.h"

void registerAllianceScreens() {}
