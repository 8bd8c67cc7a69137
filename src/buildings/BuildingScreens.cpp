#include "buildings/BuildingScreens.h"

#include "buildings/BuildUpgradeLayer.h"
#include "buildings/BuildingPage.h"
#include "uikit/Screens.h"

void registerBuildingScreens() {
    registerScreen<BuildUpgradeLayer>("BuildUpgradeLayer");
    for (const char* name : {"HouseMainLayer", "StorageMainLayer", "FarmInfoLayer", "SmeltInfoLayer"}) {
        registerScreen<BuildingPage>(name);
    }
}
