#include "equipment/EquipmentScreens.h"

#include "equipment/HeroWeapon_Layer.h"
#include "uikit/Screens.h"

void registerEquipmentScreens() {
    registerScreen<HeroWeapon_Layer>("HeroWeapon_Layer");
}
