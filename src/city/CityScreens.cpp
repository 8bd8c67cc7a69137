#include "city/CityScreens.h"

#include "city/CityMenuLayer.h"
#include "uikit/Screens.h"

void registerCityScreens() {
    registerScreen<CityMenuLayer>("CityMenuLayer");
}
