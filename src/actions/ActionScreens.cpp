/*
 * Ties five layer classes to the strings that name their screens; BattleGroundInfoLayer, for one,
 * opens itself anew by such a string, so this has to run before.
 */
#include "actions/ActionScreens.h"

#include "actions/BattleGroundInfoLayer.h"
#include "actions/GarrisonManagerLayer.h"
#include "actions/MilitaryInfoLayer.h"
#include "actions/SelectTroopLayer.h"
#include "actions/TroopCapLayer.h"
#include "uikit/Screens.h"

void registerActionScreens() {
    registerScreen<BattleGroundInfoLayer>("BattleGroundInfoLayer");
    registerScreen<GarrisonManagerLayer>("GarrisonManagerLayer");
    registerScreen<MilitaryInfoLayer>("MilitaryInfoLayer");
    registerScreen<SelectTroopLayer>("SelectTroopLayer");
    registerScreen<TroopCapLayer>("TroopCapLayer");
}
