#include "social/SocialScreens.h"

void registerSocialScreens() {}
