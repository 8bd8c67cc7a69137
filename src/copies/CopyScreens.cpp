/*
 * Makes the two screens of the copies known by name, so that they can be opened through it.
 */
#include "copies/CopyScreens.h"

#include "copies/CopyMarchLayer.h"
#include "copies/CopySelectLayer.h"
#include "uikit/Screens.h"

void registerCopyScreens() {
    registerScreen<CopySelectLayer>("CopySelectLayer");
    registerScreen<CopyMarchLayer>("CopyMarchLayer");
}
