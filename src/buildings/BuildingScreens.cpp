/*
 * Ties the names by which screens are opened to their classes.
 */
#include "buildings/BuildingScreens.h"

#include "buildings/BuildUpgradeLayer.h"
#include "buildings/BuildersChoice.h"
#include "buildings/BuildingPage.h"
#include "buildings/HallMainLayer.h"
#include "buildings/HallRenameLayer.h"
#include "uikit/Screens.h"

void registerBuildingScreens() {
    registerScreen<BuildUpgradeLayer>("BuildUpgradeLayer");
    registerScreen<BuildersChoice>("BuildersChoice");
    registerScreen<HallMainLayer>("HallMainLayer");
    registerScreen<HallRenameLayer>("HallRenameLayer");
    // Four names share one class. BuildingPage tells its kind by the building's type, not by the
    // name it was opened with.
    registerScreen<BuildingPage>("HouseMainLayer");
    registerScreen<BuildingPage>("StorageMainLayer");
    registerScreen<BuildingPage>("FarmInfoLayer");
    registerScreen<BuildingPage>("SmeltInfoLayer");
}
