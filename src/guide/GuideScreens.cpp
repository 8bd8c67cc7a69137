#include "guide/GuideScreens.h"

void registerGuideScreens() {}
