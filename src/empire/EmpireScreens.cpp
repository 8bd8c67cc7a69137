/*
 * Registers OvMainLayer under a name equal to that of its class.
 */
#include "empire/EmpireScreens.h"

#include "empire/OvMainLayer.h"
#include "uikit/Screens.h"

void registerEmpireScreens() {
    registerScreen<OvMainLayer>("OvMainLayer");
}
