#pragma once

#include <cstdint>

class City;

/// The city stands on another node now, with the troops that stood with it, and can't be attacked for a while. False,
/// and nothing changes, when there is no such node.
bool moveTo(City& city, int nodeId, int64_t protectedUntil);
