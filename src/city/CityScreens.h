#pragma once

/// Makes the city's screens known by their names.
void registerCityScreens();
