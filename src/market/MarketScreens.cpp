/*
 * Registers the market's screen class under the name "MarketMainLayer".
 */
#include "market/MarketScreens.h"

#include "market/MarketMainLayer.h"
#include "uikit/Screens.h"

void registerMarketScreens() {
    registerScreen<MarketMainLayer>("MarketMainLayer");
}
