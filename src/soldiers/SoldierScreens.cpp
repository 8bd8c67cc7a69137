/*
 * Ties five layer classes to strings that match their class names, in one function that has to run
 * before a screen is asked for by such a name.
 */
#include "soldiers/SoldierScreens.h"

#include "soldiers/InfirmaryMainLayer.h"
#include "soldiers/ItemInfoLayer.h"
#include "soldiers/MilitaryCampLayer.h"
#include "soldiers/MilitaryWallLayer.h"
#include "soldiers/TrainLayer.h"
#include "uikit/Screens.h"

void registerSoldierScreens() {
    registerScreen<MilitaryCampLayer>("MilitaryCampLayer");
    registerScreen<MilitaryWallLayer>("MilitaryWallLayer");
    registerScreen<InfirmaryMainLayer>("InfirmaryMainLayer");
    registerScreen<ItemInfoLayer>("ItemInfoLayer");
    registerScreen<TrainLayer>("TrainLayer");
}
