/*
 * Registers three equipment screens under fixed names; openScreen finds a screen by such a name,
 * so the strings must match.
 */
#include "equipment/EquipmentScreens.h"

#include "equipment/HeroWeapon_Layer.h"
#include "equipment/WeaponAdvanceLayer.h"
#include "equipment/WeaponStrengLayer.h"
#include "uikit/Screens.h"

void registerEquipmentScreens() {
    registerScreen<HeroWeapon_Layer>("HeroWeapon_Layer");
    registerScreen<WeaponAdvanceLayer>("WeaponAdvanceLayer");
    registerScreen<WeaponStrengLayer>("WeaponStrengLayer");
}
