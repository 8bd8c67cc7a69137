#pragma once

#include <functional>
#include <string>

class Marching;

// The player's troops on their way to places that they shall hold for him.

/// The first whose goal is meant, by its node. Null without one.
const Marching* findConquest(const std::function<bool(int)>& isMeant);
/// "On the way: 00:00:45".
std::string describeConquest(const Marching& march);
/// The player sees them ride.
void showConquest(const Marching& march);
