#pragma once

#include <cstdint>

/// Lets go of what has had its time: other lords' marches, battles on the map, one wild node that was held long enough.
/// The day's trials begin anew, and declared wars come into force.
void expireRecords(int64_t now);
