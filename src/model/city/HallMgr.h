#pragma once

#include <string>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/city/City.h"

/// The coins that the next levy of the main city brings. A forced one brings more.
int getLevyYield(bool isForced);
/// The diamonds that the next forced levy of the day costs.
int getForceLevyPrice();

/// What the lord decides in his town hall. The player is told of a refusal; the functions hear false then, and also
/// when no answer came.
class HallMgr : public Object, public SessionSingleton<HallMgr> {
public:
    /// The function hears the coins that came in; 0 when it was refused.
    void reqLevy(const Building& hall, bool isForced, const Callback<int>& answered);
    /// Switches one of the city's two options; the other bits stay as they are.
    void reqChangeCityStatus(CityStatus option, const Callback<bool>& answered);
    void reqRenameCity(const std::string& name, const Callback<bool>& answered);
};
