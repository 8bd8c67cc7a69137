#include "copies/CopyScreens.h"

void registerCopyScreens() {}
