#pragma once

/// Makes the screens of equipment known by their names.
void registerEquipmentScreens();
