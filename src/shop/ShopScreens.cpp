/*
 * Ties the names of four shop screens to their classes, so that openScreen can find them by name
 * once registerShopScreens has run.
 */
#include "shop/ShopScreens.h"

#include "shop/DailyRechargeEventLayer.h"
#include "shop/PropertyMainLayer.h"
#include "shop/RechargeLayer.h"
#include "shop/VipManagerLayer.h"
#include "uikit/Screens.h"

void registerShopScreens() {
    registerScreen<DailyRechargeEventLayer>("DailyRechargeEventLayer");
    registerScreen<PropertyMainLayer>("PropertyMainLayer");
    registerScreen<RechargeLayer>("RechargeLayer");
    registerScreen<VipManagerLayer>("VipManagerLayer");
}
