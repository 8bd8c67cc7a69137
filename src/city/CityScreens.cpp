/*
 * Ties each of the city's six layer classes to the string that stands for it, so a name here must
 * match the one used when the screen is opened.
 */
#include "city/CityScreens.h"

#include "city/BottomBarLayer.h"
#include "city/CityMenuLayer.h"
#include "city/InnerCityLayer.h"
#include "city/OuterCityLayer.h"
#include "city/RoleInfoLayer.h"
#include "city/ShowRoleInfoLayer.h"
#include "uikit/Screens.h"

void registerCityScreens() {
    registerScreen<CityMenuLayer>("CityMenuLayer");
    registerScreen<BottomBarLayer>("BottomBarLayer");
    registerScreen<RoleInfoLayer>("RoleInfoLayer");
    registerScreen<ShowRoleInfoLayer>("ShowRoleInfoLayer");
    registerScreen<InnerCityLayer>("InnerCityLayer");
    registerScreen<OuterCityLayer>("OuterCityLayer");
}
