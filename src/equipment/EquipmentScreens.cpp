#include "equipment/EquipmentScreens.h"

void registerEquipmentScreens() {}
