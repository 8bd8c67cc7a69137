#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "model/city/City.h"

class TownHall;

/// The coins that the next levy of the main city brings. A forced one brings more.
int getLevyYield(bool isForced);
/// The same with another town hall.
int getLevyYield(const TownHall& hall, bool isForced);
/// The diamonds that the next forced levy of the day costs.
int getForceLevyPrice();

// What the lord decides in his town hall.

/// The function hears the coins that came in, too.
void levyTaxes(const Building& hall, bool isForced, const Callback<int, int>& answered);
/// How many free levies one tap collects: all of them, once the main line has shown him the first.
int getLeviesAtOnce();
/// Collects them. The function hears all coins that came in, also when the last levy failed.
void levyAtOnce(const Ref<Building>& hall, const Callback<int, int>& answered);
/// Switches one of the city's two options; the other bits stay as they are.
void switchCityOption(CityStatus option, const Callback<int>& answered);
void renameMyCity(const std::string& name, const Callback<int>& answered);
