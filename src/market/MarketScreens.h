#pragma once

/// Makes the market known by its name.
void registerMarketScreens();
