#pragma once

// The land around the player's city, which he alone sees.

/// Whether it is there that a land of this number lies, and not on the region map.
constexpr bool isAroundCity(int land) {
    return land >= 5 && land <= 7;
}

/// Every few hours there is other wild land. The server time in seconds at which it came last, by the device's clock
/// hours.
int getWildPeriod();
