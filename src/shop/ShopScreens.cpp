#include "shop/ShopScreens.h"

void registerShopScreens() {}
