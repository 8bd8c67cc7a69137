#pragma once

/// Every few hours there is other wild land around the cities. The server time in seconds at which it came last, by the
/// device's clock hours.
int getWildPeriod();
