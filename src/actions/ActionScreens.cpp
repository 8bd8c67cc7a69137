#include "actions/ActionScreens.h"

#include "actions/MilitaryInfoLayer.h"
#include "actions/SelectTroopLayer.h"
#include "actions/TroopCapLayer.h"
#include "uikit/Screens.h"

void registerActionScreens() {
    registerScreen<MilitaryInfoLayer>("MilitaryInfoLayer");
    registerScreen<SelectTroopLayer>("SelectTroopLayer");
    registerScreen<TroopCapLayer>("TroopCapLayer");
}
